using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Announcements;

/// <summary>Announces duels, which the player reaches by leaving the campaign map.</summary>
public sealed class UnlockPvpPopupPresenter : UiPresenter
{
    [Inject] readonly IMessageHubService messageHub = null!;

    protected override void OnOpened() => messageHub.Publish(new UiMessages.PvpMapShowBackButton());

    [AuthoredAction]
    public void ClosePveMap()
    {
        messageHub.Publish(new UiMessages.ClosePveMap());
        Close();
    }
}
