using System.Numerics;
using Quorvel.Core;

namespace Quorvel.Ui;

public static class FloatingTextMessages
{
    /// <param name="IsLocaId">The text is a key.</param>
    /// <param name="Position">Pixels; in the middle of the panel without it.</param>
    public sealed record SpawnFloatingTextMessage(string Text, bool IsLocaId = true, Vector2? Position = null) : IMessage;

    /// <summary>The player has gone on: what the text answered is over.</summary>
    public sealed record HideFloatingTextMessage : IMessage;
}
