using Quorvel.Data;

namespace Quorvel.Units;

/// <summary>The units that the player owns, in the order in which they came.</summary>
public sealed class UnitsModel
{
    public Dictionary<string, UnitVO> UnitsByDefinitionId { get; } = [];
}
