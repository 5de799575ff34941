using Quorvel.Engine;

namespace Quorvel.Castle;

/// <summary>The monsters that appear in the castle, with their probabilities.</summary>
public sealed class CastleMonsterDefinitions : ConfigAsset
{
    [Authored] public List<CastleMonsterDefinition> MonstersToSpawn { get; private set; } = [];

    public List<string> GetMonsterDefinitionIds() => MonstersToSpawn.ConvertAll(monster => monster.MonsterDefinitionId);
    public List<string> GetMonsterDefinitionIdsForCastle() => MonstersToSpawn.ConvertAll(monster => monster.GetCastleAssetId());
}

public sealed class CastleMonsterDefinition
{
    [Authored] public string MonsterDefinitionId { get; private set; } = "";

    /// <summary>The weight relative to the other monsters.</summary>
    [Authored] public float Probability { get; private set; }

    public string GetCastleAssetId() => MonsterDefinitionId + "_castle";
}
