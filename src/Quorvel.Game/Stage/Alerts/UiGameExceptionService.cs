using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;

namespace Quorvel.Alerts;

/// <summary>Alerts the player to errors reported by the game server, and offers to reload the game.</summary>
public sealed class UiGameExceptionService(IMessageHubService messageHub, IApplicationService application) : IInitializable, IDisposable
{
    const int LongestResponse = 200;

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
        Text.Escape($"An Error happened for call: '{error.Destination}' ErrorType: '{error.ErrorType}'{Shorten(error.ErrorMessage + error.Stacktrace)}"),
        Loca.GetText(LocaKeys.Base.Generic.Reload), () => application.Reload(ReloadReason.Error), error.TraceId));

    /// <summary>Truncates a server's message, so that the alert's button stays on the screen.</summary>
    internal static string Shorten(string? response)
    {
        response ??= "";
        if (response.Length > LongestResponse)
            response = response[..LongestResponse] + "...";
        return response.Replace('\n', ' ').Trim();
    }
}
