using System.Collections;
using Quorvel.Application;
using Quorvel.Localization;
using Quorvel.StateCharts;
using Quorvel.Ui;

namespace Quorvel.MainMenu;

sealed class MainMenuUiSettingsState : MainMenuScreenState
{
    protected override AssetReferenceUiDefinition View => UiViews.Catalogue.SettingsPanel;
    protected override IStateChartEvent WayBack => GameStateEvents.SwitchToDefaultState;
    protected override string Title => Loca.GetText(LocaKeys.Base.OptionsPopup.Headline);

    protected override void StateLoadingFinished()
    {
        base.StateLoadingFinished();
        uiService.UiClosed += OnUiClosed;
    }

    protected override IEnumerator Unload()
    {
        // Unloading closes the view too, but not at the player's request.
        uiService.UiClosed -= OnUiClosed;
        return base.Unload();
    }

    void OnUiClosed(IUiDefinition view, UiLayerDefinition layer)
    {
        if (view == View)
            GoBack();
    }
}
