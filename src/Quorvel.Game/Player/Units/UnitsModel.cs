using Quorvel.Data;

namespace Quorvel.Units;

/// <summary>The units that the player owns, in the order in which they were added.</summary>
public sealed class UnitsModel
{
    public Dictionary<string, UnitVO> UnitsByDefinitionId { get; } = [];
}
