namespace Quorvel.Core;

public static class ApplicationMessages
{
    /// <summary>The last message before all subscriptions end.</summary>
    public sealed record OnReload(ReloadReason Reason) : IMessage;

    /// <summary>The game is back after a short while in the background.</summary>
    public sealed record OnWakeup : IMessage;

    public sealed record MemoryReductionRequestedMessage : IMessage;

    public sealed record SimulatedLowMemoryWarningMessage : IMessage;
}

/// <summary>What the platform tells the game about its window.</summary>
public static class ApplicationStateMessages
{
    public sealed record OnQuitMessage : IMessage;

    public sealed record OnPauseMessage(bool PauseStatus) : IMessage;

    public sealed record OnFocusMessage(bool HasFocus) : IMessage;
}
