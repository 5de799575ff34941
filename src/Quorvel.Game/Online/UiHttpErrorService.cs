using Quorvel.Alerts;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;

namespace Quorvel.Online;

/// <summary>Shows an alert when the connection to the game server fails.</summary>
public sealed class UiHttpErrorService(IMessageHubService messageHub, IApplicationService application) : IInitializable, IDisposable
{
    public void Initialize()
    {
        messageHub.Subscribe<HttpErrorMessages.HttpErrorMessage>(OnHttpError, this);
        messageHub.Subscribe<HttpErrorMessages.HttpNotAuthenticated>(OnHttpNotAuthenticated, this);
        messageHub.Subscribe<HttpErrorMessages.HttpRetriesExceededMessage>(OnHttpRetriesExceeded, this);
    }

    public void Dispose() => messageHub.UnsubscribeAll(this);

    static string ReloadLabel => Loca.GetText(LocaKeys.Base.Generic.Reload);

    void OnHttpError(HttpErrorMessages.HttpErrorMessage error)
    {
        if (error.ResponseStatusCode is 502 or 503)
        {
            messageHub.Publish(new AlertMessages.ShowAlertMessage(
                Loca.GetText(LocaKeys.Base.Alerts.ServerMaintenanceTitle), Loca.GetText(LocaKeys.Base.Alerts.ServerMaintenanceText), ReloadLabel,
                () => application.Reload(ReloadReason.Error), ShowSupportButton: true, ShowDeleteAccountButton: false, TraceId: null));
            return;
        }
        string text = Loca.GetText(LocaKeys.Base.Alerts.GenericErrorText, [Describe(error), ReloadLabel]);
        messageHub.Publish(new AlertMessages.ShowErrorMessage(text, ReloadLabel, () => application.Reload(ReloadReason.Error), error.TraceId));
    }

    static string Describe(HttpErrorMessages.HttpErrorMessage error)
    {
        string response = UiGameExceptionService.Shorten(error.ResponseBody);
        return Text.Escape(
            $"Network Error! Code: '{error.ResponseStatusCode}' Message: '{error.ErrorMessage}' Response: {(response.Length == 0 ? "Undefined" : response)}");
    }

    void OnHttpNotAuthenticated(HttpErrorMessages.HttpNotAuthenticated error) => messageHub.Publish(new AlertMessages.ShowErrorMessage(
        Loca.GetText(LocaKeys.Base.Alerts.NotAuthenticated), ReloadLabel, () => application.Reload(ReloadReason.Error), error.TraceId));

    void OnHttpRetriesExceeded(HttpErrorMessages.HttpRetriesExceededMessage error) => messageHub.Publish(new AlertMessages.ShowAlertMessage(
        Loca.GetText(LocaKeys.Base.Alerts.NoInternetConnectionHeader), Loca.GetText(LocaKeys.Base.Alerts.NoInternetConnection, [ReloadLabel]),
        ReloadLabel,
        () => application.Reload(ReloadReason.ConnectionTimeout), ShowSupportButton: false, ShowDeleteAccountButton: false, error.TraceId));
}
