using System.Collections;
using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.StateCharts;
using Quorvel.Ui;

namespace Quorvel.MainMenu;

/// <summary>A screen that replaces the tabs, blurs everything behind it, and is left with the back key.</summary>
abstract class MainMenuScreenState : UiStateChartState
{
    /// <summary>If the state is left before its view opened, there is nothing to restore.</summary>
    bool isShown;

    protected abstract AssetReferenceUiDefinition View { get; }
    protected abstract IStateChartEvent WayBack { get; }
    protected virtual string Title => "";

    /// <summary>Blocks input meanwhile: the tabs are still visible, and touching them would start a second transition.</summary>
    protected override IEnumerator Load()
    {
        MessageHubService.Publish(new ShowInteractionBlockerMessage(Show: true));
        try
        {
            yield return uiService.PreloadUi(View);
        }
        finally
        {
            MessageHubService.Publish(new ShowInteractionBlockerMessage(Show: false));
        }
    }

    protected override void StateLoadingFinished()
    {
        isShown = true;
        uiService.OpenUi(View);
        MessageHubService.Publish(new BlurMessages.ToggleBlur(true));
        MessageHubService.Publish(new UiMessages.UpdateNavigationBar(Title, GoBack));
    }

    protected void GoBack() => MessageHubService.Publish(new GameStateMessages.ChangeStateMessage(WayBack));

    protected override IEnumerator Unload()
    {
        uiService.UnloadUi(View);
        yield break;
    }

    protected override void StateUnloadFinished()
    {
        if (!isShown)
            return;
        isShown = false;
        MessageHubService.Publish(new BlurMessages.ToggleBlur(false));
        MessageHubService.Publish(new UiMessages.UpdateNavigationBar("", null));
    }
}
