using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>Provides game design values as fixed-point numbers, including the changes made by the current battle.</summary>
public interface IBalancingDataProvider
{
    /// <summary>Must be called before the battle begins and before any other member.</summary>
    void Init(IGameDefinitionDataProvider gameDefinitionDataProvider, IBattleSimulationDataProvider battleSimulationDataProvider);

    IEnumerable<T> GetAll<T>() where T : GameDesignDefinition;
    T Get<T>(string definitionId) where T : GameDesignDefinition;
    bool Exists<T>(string definitionId) where T : GameDesignDefinition;

    Fix64 GetUnitValue(string valueName, UnitEntityData unitEntityData);
    Fix64 GetUnitValue(string valueName, string definitionId, int cardLevel, int mergeRank, int manaPowerUp);
    Fix64 GetMonsterValue(string valueName, string definitionId);
    Fix64 GetWaveValue(string valueName, uint waveIndex);

    /// <summary>0 if the power-up has no such variable.</summary>
    Fix64 GetPowerUpVariable(string definitionId, string variableId, int level);

    /// <summary>0 if the spell has no such variable.</summary>
    Fix64 GetSpellVariable(string definitionId, string variableId);

    Fix64 GetFrenzyModeValue(string valueName);
}

public sealed class BalancingDataProvider : IBalancingDataProvider
{
    IGameDefinitionDataProvider? gameDefinitionDataProvider;
    IBattleSimulationDataProvider? battleSimulationDataProvider;

    IGameDefinitionDataProvider Definitions => gameDefinitionDataProvider ?? throw NotInitialized();
    IBattleSimulationDataProvider Battle => battleSimulationDataProvider ?? throw NotInitialized();

    public void Init(IGameDefinitionDataProvider gameDefinitionDataProvider, IBattleSimulationDataProvider battleSimulationDataProvider)
    {
        this.gameDefinitionDataProvider = gameDefinitionDataProvider;
        this.battleSimulationDataProvider = battleSimulationDataProvider;
    }

    public IEnumerable<T> GetAll<T>() where T : GameDesignDefinition => Definitions.GetAll<T>();
    public T Get<T>(string definitionId) where T : GameDesignDefinition => Definitions.Get<T>(definitionId);
    public bool Exists<T>(string definitionId) where T : GameDesignDefinition => Definitions.Exists<T>(definitionId);

    public Fix64 GetUnitValue(string valueName, UnitEntityData unitEntityData) => GetUnitValue(
        valueName,
        unitEntityData.DefinitionId,
        unitEntityData.CardLevel,
        unitEntityData.MergeRank,
        unitEntityData.ManaPowerUp);

    public Fix64 GetUnitValue(string valueName, string definitionId, int cardLevel, int mergeRank, int manaPowerUp)
    {
        var context = Battle.GetMatchContext();
        if (!context.UseUnitRange && valueName == UnitDefinitionBalancingExtensions.AttackRange)
            return Fix64.MaxValue;

        var value = Get<UnitDefinition>(definitionId).GetUnitValue(valueName, cardLevel, mergeRank, manaPowerUp);
        return context.CustomBalancingValues?.GetUnitValueMultiplier(definitionId, mergeRank, valueName) is { } multiplier
            ? value * multiplier
            : value;
    }

    public Fix64 GetMonsterValue(string valueName, string definitionId)
    {
        var definition = Get<MonsterDefinition>(definitionId);
        var custom = Battle.GetMatchContext().CustomBalancingValues?.GetMonsterOverride(definitionId);
        return valueName switch
        {
            "manaFactor" => custom?.ManaFactor ?? definition.ManaFactor,
            "hitPointFactor" => custom?.HealthFactor ?? definition.HitPointFactor,
            "speedFactor" => custom?.SpeedFactor ?? definition.SpeedFactor,
            _ => definition.TryGetVariable(valueName, out var value)
                ? value
                : throw new NotImplementedException($"Unknown monster value: {valueName}"),
        };
    }

    public Fix64 GetWaveValue(string valueName, uint waveIndex) => Battle.GetWaveValue(waveIndex, valueName);

    public Fix64 GetPowerUpVariable(string definitionId, string variableId, int level)
    {
        Get<PowerUpDefinition>(definitionId).GetPowerUpLevel(level).TryGetVariable(variableId, out var value);
        return value;
    }

    public Fix64 GetSpellVariable(string definitionId, string variableId)
    {
        Get<SpellDefinition>(definitionId).TryGetVariable(variableId, out var value);
        return value;
    }

    public Fix64 GetFrenzyModeValue(string valueName) => valueName switch
    {
        "bossSpeedBonus" => GlobalBattleConfig.FrenzyModeBossSpeedBonus,
        "MiniBossSpawnInterval" => GlobalBattleConfig.FrenzyModeMiniBossSpawnInterval,
        _ => throw new NotImplementedException($"Unknown frenzy mode value: {valueName}"),
    };

    static InvalidOperationException NotInitialized() => new("The balancing data has not been initialised for this battle.");
}

public static class UnitDefinitionBalancingExtensions
{
    public const string AttackRange = "attack_range";

    /// <summary><see cref="Fix64.MaxValue"/> if the battle does not limit ranges.</summary>
    public static Fix64 GetAttackRange(this IBalancingDataProvider balancing, IReadOnlyUnitEntity unit) =>
        balancing.GetUnitValue(AttackRange, unit.DefinitionId, unit.CardLevel, unit.MergeRank, unit.ManaPowerUp);

    /// <summary>The value of the card level, modified by the merge rank and then by the mana power-up level.</summary>
    public static Fix64 GetUnitValue(this UnitDefinition definition, string valueName, int cardLevel, int mergeRank, int manaPowerUp)
    {
        var isKnown = definition.GetUnitCardLevel(cardLevel).GetVariable(valueName, out var value);
        if (mergeRank > 1 && definition.GetMergeRankModifiers(mergeRank).GetModifier(valueName, out var mergeModifier))
        {
            value = mergeModifier.GetModifiedValue(value);
            isKnown = true;
        }

        if (manaPowerUp > 1 && definition.GetManaPowerUpModifiers(manaPowerUp).GetModifier(valueName, out var powerUpModifier))
            return powerUpModifier.GetModifiedValue(value);
        if (isKnown)
            return value;
        if (valueName == AttackRange)
            return Fix64.MaxValue;

        CoreLogger.Warning(
            LoggerSimulation.Simulation_General,
            $"UnitDefinition {definition.UnitId} has no balancing value for {valueName}.");
        return Fix64.Zero;
    }
}
