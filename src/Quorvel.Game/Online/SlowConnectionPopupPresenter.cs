using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.Online;

public sealed class SlowConnectionPopupPresenter : UiPresenter
{
    [Authored] Text headlineText = null!;
    [Authored] Text descriptionText = null!;

    [Inject] readonly IApplicationService application = null!;
    [Inject] readonly IMessageHubService messageHub = null!;

    protected override void OnOpening()
    {
        headlineText.Content = Loca.GetText(LocaKeys.Base.Alerts.SlowConnectionHeader);
        descriptionText.Content = Loca.GetText(
            LocaKeys.Base.Alerts.SlowConnection, [Loca.GetText(LocaKeys.Base.Generic.Reload), Loca.GetText(LocaKeys.Base.Generic.Wait)]);
    }

    [AuthoredAction]
    public void OnWaitClicked()
    {
        messageHub.Publish(new SlowConnectionMessages.KeepWaitingMessage());
        Close();
    }

    [AuthoredAction]
    public void OnReloadClicked()
    {
        Close();
        application.Reload(ReloadReason.ConnectionTimeout);
    }
}
