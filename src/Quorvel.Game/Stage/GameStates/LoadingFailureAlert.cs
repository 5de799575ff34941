using Quorvel.Core;
using Quorvel.Localization;

namespace Quorvel.GameStates;

/// <summary>What the player sees in the place of a loading screen that would never end.</summary>
sealed class LoadingFailureAlert(IMessageHubService messageHub, IApplicationService application)
{
    /// <param name="what">Goes into the text, so that a report of a player helps us.</param>
    public void Show(string what)
    {
        string reload = Loca.GetText(LocaKeys.Base.Generic.Reload);
        messageHub.Publish(new AlertMessages.ShowAlertMessage(
            Loca.GetText(LocaKeys.Base.Generic.Error),
            Loca.GetText(LocaKeys.Base.Alerts.GenericErrorText, [what, reload]),
            reload,
            () => application.Reload(ReloadReason.Error),
            ShowSupportButton: false,
            ShowDeleteAccountButton: false,
            TraceId: null));
    }
}
