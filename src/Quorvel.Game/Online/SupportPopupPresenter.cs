using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Online;

/// <summary>Opens the support page.</summary>
public sealed class SupportPopupPresenter : UiPresenter
{
    const string SupportUrl = "https://quorvel.example/support";

    [Inject] readonly IMessageHubService messageHub = null!;

    [AuthoredAction]
    public void AskSupport()
    {
        messageHub.Publish(new OpenLinkMessage(SupportUrl));
        Close();
    }
}
