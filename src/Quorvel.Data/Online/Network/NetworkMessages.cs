using Quorvel.Core;

namespace Quorvel.Data;

public static class GameExceptionMessages
{
    /// <summary>A call has failed. The texts can be shown as they are.</summary>
    public sealed record GameExceptionMessage(string? Destination, ErrorType ErrorType, string ErrorMessage, string Stacktrace, string? TraceId)
        : IMessage;

    public sealed record ClientOutOfDateMessage : IMessage;

    public sealed record SessionExpired : IMessage;

    public sealed record PremiumSpendMismatch : IMessage;
}

public static class HttpErrorMessages
{
    public sealed record HttpErrorMessage(string ErrorMessage, long ResponseStatusCode, string ResponseBody, string TraceId) : IMessage;

    public sealed record HttpNotAuthenticated(string TraceId) : IMessage;

    public sealed record HttpRetriesExceededMessage(string TraceId) : IMessage;
}

public static class SlowConnectionMessages
{
    public sealed record ShowSlowConnectionIndicatorMessage : IMessage;

    public sealed record HideSlowConnectionIndicatorMessage : IMessage;

    public sealed record ShowSlowConnectionDialogMessage : IMessage;

    /// <summary>The player chose to wait.</summary>
    public sealed record KeepWaitingMessage : IMessage;
}
