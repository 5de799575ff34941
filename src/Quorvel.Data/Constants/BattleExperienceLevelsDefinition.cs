namespace Quorvel.Data;

/// <summary>The battle's experience curve.</summary>
public sealed class BattleExperienceLevelsDefinition(string definitionId) : GameDesignDefinition(definitionId)
{
    /// <summary>All battles use the same curve.</summary>
    public const string Id = "battle_experience_levels";

    /// <summary>Ascending; position 0 is the first level.</summary>
    public IReadOnlyList<BattleExperienceLevelDefinition> Levels { get; private set; } = [];

    public void Update(IReadOnlyList<BattleExperienceLevelDefinition> levels) => Levels = levels;
}

/// <param name="AbsoluteExperience">The total experience at which the level is reached, not the step from the one before.</param>
public sealed record BattleExperienceLevelDefinition(int AbsoluteExperience);
