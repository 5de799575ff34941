using System.Collections;
using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.StateCharts;
using Quorvel.Ui;

namespace Quorvel.MainMenu;

/// <summary>A screen that takes the place of the tabs. All behind it is blurred, and "back" leads out of it.</summary>
abstract class MainMenuScreenState : UiStateChartState
{
    /// <summary>Who leaves before it was there has nothing to tidy up.</summary>
    bool isShown;

    protected abstract AssetReferenceUiDefinition View { get; }
    protected abstract IStateChartEvent WayBack { get; }
    protected virtual string Title => "";

    /// <summary>The tabs are still there meanwhile, but touching them would lead to two places at once.</summary>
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
