using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>The statistics of one player in a battle.</summary>
public sealed class BattlePlayerStats : ICopyable<BattlePlayerStats>
{
    [Transient]
    readonly IBalancingDataProvider balancingDataProvider;

    readonly Dictionary<string, Fix64> damagePerUnit;
    readonly Dictionary<string, Fix64> damageToMonsters;
    readonly Dictionary<string, int> killedMonsters;
    readonly Dictionary<string, int> spawnedUnits;
    readonly List<string> usedSpells;
    readonly Dictionary<string, int> sameUnitMerges;
    readonly Dictionary<int, int> maxConcurrentUnitMergeRanks;
    readonly Dictionary<string, int> unitManaPowerUpLevel;

    // Only used for hints. After a rollback, the actions of a tick are recorded in execution order, not in order of arrival.
    [Transient]
    readonly List<PlayerAction> latestActionPerTypes;

    int unitsSold;
    int totalMerges;
    Fix64 manaGained;
    Fix64 manaSpend;
    Fix64 maxManaAmount;
    Fix64 currentManaAmount;
    int frenzyModeWins;

    public BattlePlayerStats(IBalancingDataProvider balancingDataProvider, IReadOnlyList<UnitCardData> unitsCardData)
    {
        this.balancingDataProvider = balancingDataProvider;
        damagePerUnit = [];
        damageToMonsters = [];
        killedMonsters = [];
        spawnedUnits = [];
        usedSpells = [];
        sameUnitMerges = [];
        maxConcurrentUnitMergeRanks = [];
        unitManaPowerUpLevel = [];
        latestActionPerTypes = [];
        CompletedWaves = [];
        foreach (var card in unitsCardData)
            damagePerUnit.Add(card.DefinitionId, Fix64.Zero);
    }

    BattlePlayerStats(BattlePlayerStats source)
    {
        balancingDataProvider = source.balancingDataProvider;
        damagePerUnit = new Dictionary<string, Fix64>(source.damagePerUnit);
        damageToMonsters = new Dictionary<string, Fix64>(source.damageToMonsters);
        killedMonsters = new Dictionary<string, int>(source.killedMonsters);
        spawnedUnits = new Dictionary<string, int>(source.spawnedUnits);
        usedSpells = [.. source.usedSpells];
        sameUnitMerges = new Dictionary<string, int>(source.sameUnitMerges);
        maxConcurrentUnitMergeRanks = new Dictionary<int, int>(source.maxConcurrentUnitMergeRanks);
        unitManaPowerUpLevel = new Dictionary<string, int>(source.unitManaPowerUpLevel);
        latestActionPerTypes = [.. source.latestActionPerTypes];
        CompletedWaves = [.. source.CompletedWaves];
        LatestIntruder = source.LatestIntruder;
        unitsSold = source.unitsSold;
        totalMerges = source.totalMerges;
        manaGained = source.manaGained;
        manaSpend = source.manaSpend;
        maxManaAmount = source.maxManaAmount;
        currentManaAmount = source.currentManaAmount;
        frenzyModeWins = source.frenzyModeWins;
    }

    /// <summary>The numbers of the waves that this player has completed.</summary>
    public HashSet<uint> CompletedWaves { get; }

    /// <summary>The id of the monster that took the latest heart. Null if something else did, such as a surrender. Only affects the text of the battle's result.</summary>
    [Transient]
    public string? LatestIntruder { get; set; }

    /// <summary>Also counts units that are not in the deck, because cheats, tutorials and graphs can create them.</summary>
    public void AddDamage(string unitDefinitionId, string targetDefinitionId, Fix64 damage)
    {
        damagePerUnit[unitDefinitionId] = damagePerUnit.GetValueOrDefault(unitDefinitionId) + damage;
        damageToMonsters[targetDefinitionId] = damageToMonsters.GetValueOrDefault(targetDefinitionId) + damage;
    }

    public Fix64 GetTotalDamage()
    {
        var total = Fix64.Zero;
        foreach (var damage in damagePerUnit.Values)
            total += damage;
        return total;
    }

    /// <summary>Throws if the unit is not in the deck and has not hit anything.</summary>
    public Fix64 GetDamageForUnit(string unitId) => damagePerUnit[unitId];

    public Fix64 GetDamageDealtToMonster(string monsterDefinitionId) => damageToMonsters.GetValueOrDefault(monsterDefinitionId);

    public Fix64 GetDamageDealtToMonsterCategory(MonsterCategory category)
    {
        var total = Fix64.Zero;
        foreach (var (id, damage) in damageToMonsters)
        {
            if (IsOfCategory(id, category))
                total += damage;
        }

        return total;
    }

    public void AddMonsterKill(string monsterDefinitionId) => Count(killedMonsters, monsterDefinitionId);
    public int GetKilledMonsterAmount(string monsterDefinitionId) => killedMonsters.GetValueOrDefault(monsterDefinitionId);
    public int GetTotalKilledMonsters() => Sum(killedMonsters);

    public int GetKilledMonstersByCategory(MonsterCategory category)
    {
        var total = 0;
        foreach (var (id, count) in killedMonsters)
        {
            if (IsOfCategory(id, category))
                total += count;
        }

        return total;
    }

    public void RegisterUnitSpawn(string unitId) => Count(spawnedUnits, unitId);
    public int GetSpawnedUnitsAmount(string unitId) => spawnedUnits.GetValueOrDefault(unitId);
    public int GetTotalSpawnedUnits() => Sum(spawnedUnits);

    public void AddSpellUsage(string spellDefinitionId) => usedSpells.Add(spellDefinitionId);

    public int GetUsedSpellAmount(string spellDefinitionId)
    {
        var count = 0;
        foreach (var spell in usedSpells)
        {
            if (spell == spellDefinitionId)
                count++;
        }

        return count;
    }

    /// <summary>Throws if no spell has been cast yet.</summary>
    public string GetLastUsedSpell() => usedSpells[^1];

    public int GetTotalUsedSpells() => usedSpells.Count;

    public void AddUnitMerge(string unitADefinitionId, string unitBDefinitionId)
    {
        totalMerges++;
        if (unitADefinitionId == unitBDefinitionId)
            Count(sameUnitMerges, unitADefinitionId);
    }

    /// <summary>Updates the largest number of units of at least this rank that the player has had at the same time.</summary>
    /// <param name="units">The player's units.</param>
    public void UpdateMaxConcurrentUnitMergeRank(int mergeRank, IReadOnlyList<IReadOnlyUnitEntity> units)
    {
        var amount = GetUnitAmountOfMergeRank(mergeRank, units);
        if (!maxConcurrentUnitMergeRanks.TryGetValue(mergeRank, out var highest) || highest < amount)
            maxConcurrentUnitMergeRanks[mergeRank] = amount;
    }

    public static int GetUnitAmountOfMergeRank(int mergeRank, IReadOnlyList<IReadOnlyUnitEntity> units)
    {
        var amount = 0;
        for (var i = 0; i < units.Count; i++)
        {
            if (units[i].MergeRank >= mergeRank)
                amount++;
        }

        return amount;
    }

    public int GetTotalUnitMerges() => totalMerges;
    public int GetSameUnitMerges(string unitDefinitionId) => sameUnitMerges.GetValueOrDefault(unitDefinitionId);
    public IReadOnlyDictionary<int, int> GetMaxConcurrentUnitMergeRanks() => maxConcurrentUnitMergeRanks;

    public void RegisterUnitSell() => unitsSold++;
    public int GetUnitsSold() => unitsSold;

    public void SetManaPowerUpLevel(string unitDefinitionId, int level) => unitManaPowerUpLevel[unitDefinitionId] = level;
    public IReadOnlyDictionary<string, int> GetManaPowerUpLevels() => unitManaPowerUpLevel;

    /// <summary>Keeps only the latest action of each type, ordered from oldest to newest.</summary>
    public void UpdateLatestActionPerTypes(PlayerAction latestAction)
    {
        for (var i = latestActionPerTypes.Count - 1; i >= 0; i--)
        {
            if (latestActionPerTypes[i].GetType() == latestAction.GetType())
                latestActionPerTypes.RemoveAt(i);
        }

        latestActionPerTypes.Add(latestAction);
    }

    public IReadOnlyList<PlayerAction> GetLatestActionPerTypes() => latestActionPerTypes;

    /// <summary>Called when the mana component recomputes its value from the initial mana.</summary>
    public void ResetTrackedMana(Fix64 baseValue)
    {
        manaGained = baseValue;
        manaSpend = Fix64.Zero;
        maxManaAmount = baseValue;
        currentManaAmount = baseValue;
    }

    public void AddMana(Fix64 modification)
    {
        currentManaAmount += modification;
        maxManaAmount = Fix64.Max(maxManaAmount, currentManaAmount);
        if (modification > Fix64.Zero)
            manaGained += modification;
        else
            manaSpend += Fix64.Abs(modification);
    }

    public Fix64 GetCurrentMana() => currentManaAmount;
    public long GetMaxManaReached() => (long)maxManaAmount;

    /// <summary>Includes the initial mana.</summary>
    public long GetManaGained() => (long)manaGained;

    public long GetManaSpend() => (long)manaSpend;

    public void AddFrenzyModeWin() => frenzyModeWins++;
    public int GetFrenzyModeWins() => frenzyModeWins;

    public BattlePlayerStats Copy() => new(this);

    static void Count(Dictionary<string, int> counts, string id) => counts[id] = counts.GetValueOrDefault(id) + 1;

    static int Sum(Dictionary<string, int> counts)
    {
        var total = 0;
        foreach (var count in counts.Values)
            total += count;
        return total;
    }

    bool IsOfCategory(string monsterDefinitionId, MonsterCategory category) =>
        balancingDataProvider.Exists<MonsterDefinition>(monsterDefinitionId)
        && balancingDataProvider.Get<MonsterDefinition>(monsterDefinitionId).Category == category;
}
