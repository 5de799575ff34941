using System.Numerics;
using Quorvel.Core;

namespace Quorvel.Ui;

public static class FloatingTextMessages
{
    /// <param name="IsLocaId">Whether the text is a localisation key.</param>
    /// <param name="Position">In screen pixels. Null: the middle of the panel.</param>
    public sealed record SpawnFloatingTextMessage(string Text, bool IsLocaId = true, Vector2? Position = null) : IMessage;

    /// <summary>Hides the current text, because the player has moved on.</summary>
    public sealed record HideFloatingTextMessage : IMessage;
}
