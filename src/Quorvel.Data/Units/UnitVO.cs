using Quorvel.Core;

namespace Quorvel.Data;

/// <summary>A unit card that the player owns.</summary>
public sealed class UnitVO(UnitDefinition definition, int level) : ValueObjectWithDefinition<UnitDefinition>(definition)
{
    /// <summary>The card level.</summary>
    public int Level { get; set; } = level;
}

public static class UnitMessages
{
    public sealed record UnitLevelChangedMessage(UnitDefinition UnitDefinition, int NewLevel) : IMessage;

    public sealed record UnitUnlockedMessage(UnitDefinition UnitDefinition) : IMessage;

    /// <summary>A screen has shown the unit to the player.</summary>
    public sealed record UnitSeenMessage(UnitDefinition UnitDefinition) : IMessage;
}
