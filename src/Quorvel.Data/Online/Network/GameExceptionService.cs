using Quorvel.Core;

namespace Quorvel.Data;

/// <summary>The error that a game server returned instead of a response.</summary>
/// <param name="Destination">The call that failed.</param>
public sealed record GameExceptionWrapper(string? Destination, ErrorType ErrorType, string? ErrorMessage, string? StackTrace, string? TraceId);

/// <summary>Determines how the game reacts to a server's errors.</summary>
public sealed class GameExceptionService
{
    readonly IMessageHubService messageHub;
    readonly Dictionary<ErrorType, Func<GameExceptionWrapper, bool>> handlers = [];

    public GameExceptionService(IMessageHubService messageHub)
    {
        this.messageHub = messageHub;
        AddHandler(ErrorType.None, HandleNone);
        AddHandler(ErrorType.ClientOutOfDate, _ => Publish(new GameExceptionMessages.ClientOutOfDateMessage()));
        AddHandler(ErrorType.SessionExpired, _ => Publish(new GameExceptionMessages.SessionExpired()));
        AddHandler(ErrorType.PremiumSpendMismatch, _ => Publish(new GameExceptionMessages.PremiumSpendMismatch()));
        AddHandler(ErrorType.InvalidServerState, SendErrorMessage);
        AddHandler(ErrorType.NotAllowed, SendErrorMessage);
        AddHandler(ErrorType.NotFound, SendErrorMessage);
        AddHandler(ErrorType.NotFinished, SendErrorMessage);
        AddHandler(ErrorType.NotEnoughResources, SendErrorMessage);
        AddHandler(ErrorType.RequirementNotMet, SendErrorMessage);
    }

    public void AddHandler(ErrorType type, Func<GameExceptionWrapper, bool> handler) => handlers.Add(type, handler);

    /// <summary>Returns whether there is a handler for this type of error. Others are still logged and shown.</summary>
    public bool Handle(GameExceptionWrapper error)
    {
        if (handlers.TryGetValue(error.ErrorType, out var handler))
            return handler(error);

        SendErrorMessage(error);
        return false;
    }

    static bool HandleNone(GameExceptionWrapper error)
    {
        CoreLogger.Error(
            LoggerNetwork.GameNetwork_Network,
            "The none error should actually never be handled by the error handler. Please check why this was handled.");
        return true;
    }

    bool SendErrorMessage(GameExceptionWrapper error)
    {
        CoreLogger.Info(
            LoggerNetwork.GameNetwork_Network,
            $"An Error happened for call: '{error.Destination}' ErrorType: '{error.ErrorType}' ErrorMessage: '{error.ErrorMessage}' "
            + $"TraceId: '{error.TraceId}' StackTrace:\n{error.StackTrace}");
        CoreLogger.Error(
            LoggerNetwork.GameNetwork_Network,
            $"An Error happened for call: '{error.Destination}' ErrorType: '{error.ErrorType}'");
        return Publish(new GameExceptionMessages.GameExceptionMessage(
            error.Destination,
            error.ErrorType,
            string.IsNullOrEmpty(error.ErrorMessage) ? "" : $"\nMessage: '{error.ErrorMessage}'",
            string.IsNullOrEmpty(error.StackTrace) ? "" : "\n>> See console for full stack trace! <<",
            error.TraceId));
    }

    bool Publish<T>(T message) where T : IMessage
    {
        messageHub.Publish(message);
        return true;
    }
}
