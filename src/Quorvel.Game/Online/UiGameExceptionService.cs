using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;

namespace Quorvel.Online;

/// <summary>Says it when the game server refuses. Nearly always the answer is to begin anew.</summary>
public sealed class UiGameExceptionService(IMessageHubService messageHub, IApplicationService application) : IInitializable, IDisposable
{
    public void Initialize()
    {
        messageHub.Subscribe<GameExceptionMessages.ClientOutOfDateMessage>(_ => OnClientOutOfDate(), this);
        messageHub.Subscribe<GameExceptionMessages.GameExceptionMessage>(OnGameException, this);
    }

    public void Dispose() => messageHub.UnsubscribeAll(this);

    void OnClientOutOfDate() => messageHub.Publish(new AlertMessages.ShowAlertMessage(
        Loca.GetText(LocaKeys.Base.Alerts.ClientOutOfDateTitle), Loca.GetText(LocaKeys.Base.Alerts.ClientOutOfDateText),
        Loca.GetText(LocaKeys.Base.Generic.Ok),
        () =>
        {
            application.Reload(ReloadReason.ClientOutOfDate);
            application.OpenStorePage();
        },
        ShowSupportButton: false, ShowDeleteAccountButton: false, TraceId: null));

    void OnGameException(GameExceptionMessages.GameExceptionMessage error) => messageHub.Publish(new AlertMessages.ShowErrorMessage(
        Text.Escape($"An Error happened for call: '{error.Destination}' ErrorType: '{error.ErrorType}'{UiHttpErrorService.Shorten(error.ErrorMessage + error.Stacktrace)}"),
        Loca.GetText(LocaKeys.Base.Generic.Reload), () => application.Reload(ReloadReason.Error), error.TraceId));
}
