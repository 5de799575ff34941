using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.Ui;

namespace Quorvel.Ladders;

/// <summary>A scrollable ladder on top of the home screen. Closing it returns there.</summary>
public abstract class LadderUiPresenter : UiPresenter
{
    [Authored] protected DynamicCulledListLayouter dynamicCulledListLayouter = null!;

    [Inject] protected readonly IMessageHubService messageHub = null!;

    [AuthoredAction]
    public void OnCloseButtonClicked()
    {
        Close();
        messageHub.Publish(new GameStateMessages.ChangeStateMessage(MainMenuStateEvents.SwitchToBattleTabStateEvent));
    }
}
