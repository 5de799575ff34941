using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

public interface IReadOnlyPlayerEntity : IReadOnlyEntity
{
    int GetHealth();
    int GetMana();
    int GetShield();

    /// <summary>The number of units bought in this battle, which determines the price of the next one.</summary>
    int SpawnedUnitsCount { get; }

    PlayerPowerUpData PowerUpData { get; }

    /// <summary>Throws if the unit is not in the player's deck.</summary>
    int GetManaPowerUpLevel(string unitDefinitionId);

    /// <summary>Throws if no power-up was chosen in the wave.</summary>
    string GetSelectedPowerUpId(uint waveId);

    /// <summary>The number of casts left.</summary>
    long GetAvailableSpellAmount(string spellDefinitionId);

    IReadOnlyList<string> GetAllSelectedPowerUpIds();

    /// <summary>The price of the next unit after discounts.</summary>
    int GetFinalUnitCost(IBattleDataProvider battleDataProvider);

    /// <summary>0 if the player does not have the power-up.</summary>
    int GetPowerUpLevel(string powerUpId);

    bool HasPurchasedSlotBuff(UnitPosition unitPosition);
}

/// <summary>A player in the battle: health, mana and shield, purchases, chosen power-ups and remaining spells.</summary>
public sealed class PlayerEntity : Entity<EntityData>, IReadOnlyPlayerEntity
{
    readonly Dictionary<string, int> unitsManaPowerUp = [];

    [Transient]
    readonly TickSubscribers<Action<PlayerId, string, int>> manaPowerUpChanged = new();

    [Transient]
    readonly TickSubscribers<Action<PlayerId, string>> spellUsed = new();

    [Transient]
    readonly TickSubscribers<Action<string>> powerUpLevelChanged = new();

    [Transient]
    readonly TickSubscribers<Action<MonsterEntity>> monsterSpawned = new();

    [Transient]
    readonly TickSubscribers<Action<UnitEntity>> unitSpawned = new();

    [Transient]
    readonly TickSubscribers<Action<UnitEntity>> unitRemoved = new();

    [Transient]
    readonly TickSubscribers<Action<string>> heroAbilityUsed = new();

    public PlayerEntity(
        EntityData entityData,
        int startHealth,
        int startMana,
        IReadOnlyList<UnitCardData> deck,
        IReadOnlyList<BattleSpellData> initialSpellData) : base(entityData)
    {
        BeginWith(
            new HealthComponent(startHealth), new ManaComponent(startMana, OwnerId), new ShieldComponent(Fix64.Zero), new ManaDiscountComponent());

        foreach (var card in deck)
            unitsManaPowerUp.Add(card.DefinitionId, 1);

        AvailableSpellAmounts = new Dictionary<string, long>(initialSpellData.Count);
        foreach (var spell in initialSpellData)
            AvailableSpellAmounts.Add(spell.SpellDefinitionId, spell.Amount);
    }

    PlayerEntity(PlayerEntity source) : base(source)
    {
        unitsManaPowerUp = new Dictionary<string, int>(source.unitsManaPowerUp);
        SpawnedUnitsCount = source.SpawnedUnitsCount;
        ActivePowerUpLevels = new Dictionary<string, int>(source.ActivePowerUpLevels);
        SelectedPowerUpIds = new Dictionary<uint, PlayerPowerUpInfo>(source.SelectedPowerUpIds);
        PowerUpData = source.PowerUpData;
        AvailableSpellAmounts = new Dictionary<string, long>(source.AvailableSpellAmounts);
        PurchasedSlotBuffs = [.. source.PurchasedSlotBuffs];
    }

    // Subscriptions to these seven events last until the end of the tick.

    /// <summary>Passes the player, the unit's definition id and its new level.</summary>
    public event Action<PlayerId, string, int> OnManaPowerUpChanged
    {
        add => manaPowerUpChanged.Add(value);
        remove => manaPowerUpChanged.Remove(value);
    }

    /// <summary>Passes the player and the spell's id.</summary>
    public event Action<PlayerId, string> OnSpellUsed
    {
        add => spellUsed.Add(value);
        remove => spellUsed.Remove(value);
    }

    /// <summary>Raised when a power-up that the player already has gains a level. Passes its id.</summary>
    public event Action<string> OnPowerUpLevelChanged
    {
        add => powerUpLevelChanged.Add(value);
        remove => powerUpLevelChanged.Remove(value);
    }

    public event Action<MonsterEntity> OnMonsterSpawned
    {
        add => monsterSpawned.Add(value);
        remove => monsterSpawned.Remove(value);
    }

    public event Action<UnitEntity> OnUnitSpawned
    {
        add => unitSpawned.Add(value);
        remove => unitSpawned.Remove(value);
    }

    public event Action<UnitEntity> OnUnitRemoved
    {
        add => unitRemoved.Add(value);
        remove => unitRemoved.Remove(value);
    }

    /// <summary>Passes the ability's id.</summary>
    public event Action<string> OnHeroAbilityUsed
    {
        add => heroAbilityUsed.Add(value);
        remove => heroAbilityUsed.Remove(value);
    }

    public override EntityType EntityType => EntityType.Player;

    public int SpawnedUnitsCount { get; set; }

    public Dictionary<string, int> ActivePowerUpLevels { get; } = [];

    /// <summary>Keyed by wave, or by tick in battles with experience.</summary>
    public Dictionary<uint, PlayerPowerUpInfo> SelectedPowerUpIds { get; } = [];

    public PlayerPowerUpData PowerUpData { get; set; }

    /// <summary>The number of casts left for each spell.</summary>
    public Dictionary<string, long> AvailableSpellAmounts { get; }

    /// <summary>The board slots whose buff the player bought.</summary>
    public List<UnitPosition> PurchasedSlotBuffs { get; } = [];

    public int GetHealth() => (int)GetComponent<HealthComponent>()!.Value;
    public int GetMana() => (int)GetComponent<ManaComponent>()!.Value;
    public int GetShield() => (int)GetComponent<ShieldComponent>()!.Value;

    public int GetManaPowerUpLevel(string unitDefinitionId) => unitsManaPowerUp[unitDefinitionId];

    public void SetManaPowerUpLevel(string unitDefinitionId, int level)
    {
        unitsManaPowerUp[unitDefinitionId] = level;
        for (int i = 0, count = manaPowerUpChanged.Count; i < count; i++)
            manaPowerUpChanged[i](OwnerId, unitDefinitionId, level);
    }

    public string GetSelectedPowerUpId(uint waveId) => SelectedPowerUpIds[waveId].PowerUpId;

    /// <summary>Throws if <paramref name="waveId"/> already has a choice.</summary>
    public void AddSelectedPowerUp(uint waveId, PlayerPowerUpInfo powerUpInfo) => SelectedPowerUpIds.Add(waveId, powerUpInfo);

    public IReadOnlyList<string> GetAllSelectedPowerUpIds()
    {
        var ids = new List<string>(SelectedPowerUpIds.Count);
        foreach (var info in SelectedPowerUpIds.Values)
            ids.Add(info.PowerUpId);
        return ids;
    }

    public int GetPowerUpLevel(string powerUpId) => ActivePowerUpLevels.GetValueOrDefault(powerUpId);

    /// <summary>Raises the power-up's level by one.</summary>
    public void AddActivePowerUp(PlayerPowerUpInfo powerUpInfo) =>
        ActivePowerUpLevels[powerUpInfo.PowerUpId] = GetPowerUpLevel(powerUpInfo.PowerUpId) + 1;

    public void RemoveActivePowerUp(string powerUpId) => ActivePowerUpLevels.Remove(powerUpId);

    public void SetPlayerPowerUpData(IReadOnlyList<PlayerPowerUpInfo> randomPowerUpsForWave, int randomSelectedPowerUpIndex) =>
        PowerUpData = new PlayerPowerUpData(randomPowerUpsForWave, randomSelectedPowerUpIndex);

    public long GetAvailableSpellAmount(string spellDefinitionId) => AvailableSpellAmounts.GetValueOrDefault(spellDefinitionId);

    public bool HasPurchasedSlotBuff(UnitPosition unitPosition) => PurchasedSlotBuffs.Contains(unitPosition);

    public int GetFinalUnitCost(IBattleDataProvider battleDataProvider) => GetComponent<ManaDiscountComponent>()!
        .GetModifiedValue(battleDataProvider.GetUnitSpawnManaCost(SpawnedUnitsCount), ModifierTag.DeploymentDiscount);

    public void RaiseSpellUsed(string spellDefinitionId)
    {
        for (int i = 0, count = spellUsed.Count; i < count; i++)
            spellUsed[i](OwnerId, spellDefinitionId);
    }

    public void RaisePowerUpLevelChanged(string powerUpId) => Raise(powerUpLevelChanged, powerUpId);
    public void RaiseHeroAbilityUsed(string abilityId) => Raise(heroAbilityUsed, abilityId);
    internal void RaiseMonsterSpawned(MonsterEntity monster) => Raise(monsterSpawned, monster);
    internal void RaiseUnitSpawned(UnitEntity unit) => Raise(unitSpawned, unit);
    internal void RaiseUnitRemoved(UnitEntity unit) => Raise(unitRemoved, unit);

    public override void OnFrameComplete()
    {
        base.OnFrameComplete();
        manaPowerUpChanged.Clear();
        spellUsed.Clear();
        powerUpLevelChanged.Clear();
        monsterSpawned.Clear();
        unitSpawned.Clear();
        unitRemoved.Clear();
        heroAbilityUsed.Clear();
    }

    public override IEntity Copy() => new PlayerEntity(this);

    static void Raise<T>(TickSubscribers<Action<T>> subscribers, T argument)
    {
        for (int i = 0, count = subscribers.Count; i < count; i++)
            subscribers[i](argument);
    }
}
