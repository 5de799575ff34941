using Quorvel.Core;

namespace Quorvel.InputRestrictions;

/// <summary>Changes that views must apply immediately. The model already holds the new value.</summary>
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
