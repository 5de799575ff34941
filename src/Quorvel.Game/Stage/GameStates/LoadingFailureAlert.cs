using Quorvel.Core;
using Quorvel.Localization;

namespace Quorvel.GameStates;

/// <summary>Replaces a loading screen that would never end, and offers to reload the game.</summary>
sealed class LoadingFailureAlert(IMessageHubService messageHub, IApplicationService application)
{
    /// <param name="what">What failed to load. Part of the text, so that players can include it in a report.</param>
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
