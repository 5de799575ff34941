using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Announcements;

/// <summary>From now on there are duels. The way to them leads off the map.</summary>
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
