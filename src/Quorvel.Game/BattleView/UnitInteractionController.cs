using Quorvel.Engine;

namespace Quorvel.BattleView;

/// <summary>What the player's fingers do with the units on the board.</summary>
public sealed class UnitInteractionController : Component
{
    /// <summary>A finger holds a unit.</summary>
    public bool IsInteractingWithUnit { get; private set; }
}
