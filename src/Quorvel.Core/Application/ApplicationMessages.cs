namespace Quorvel.Core;

public static class ApplicationMessages
{
    /// <summary>Published before a reload, which then clears all subscriptions.</summary>
    public sealed record OnReload(ReloadReason Reason) : IMessage;

    /// <summary>Published when the game returns from the background without a reload.</summary>
    public sealed record OnWakeup : IMessage;

    public sealed record MemoryReductionRequestedMessage : IMessage;

    public sealed record SimulatedLowMemoryWarningMessage : IMessage;
}

/// <summary>Window and process events from the platform.</summary>
public static class ApplicationStateMessages
{
    public sealed record OnQuitMessage : IMessage;

    public sealed record OnPauseMessage(bool PauseStatus) : IMessage;

    public sealed record OnFocusMessage(bool HasFocus) : IMessage;
}
