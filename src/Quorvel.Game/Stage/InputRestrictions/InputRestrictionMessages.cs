using Quorvel.Core;

namespace Quorvel.InputRestrictions;

/// <summary>Switches that views must follow at once. The model holds the new value already.</summary>
public static class InputRestrictionMessages
{
    public sealed record EnablePanning(bool Enabled) : IMessage;

    public sealed record EnableEdgePanning(bool Enabled) : IMessage;

    public sealed record EnableZooming(bool Enabled) : IMessage;

    public sealed record EnableUnitMerging(bool Enabled) : IMessage;

    public sealed record EnableUnitSpawning(bool Enabled, int DeckSlotId) : IMessage
    {
        public const int AllSlots = -1;
    }
}
