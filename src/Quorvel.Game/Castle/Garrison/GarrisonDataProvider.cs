using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Ladders;
using Quorvel.Localization;
using Quorvel.Productions;
using static Quorvel.Localization.LocaKeys;
using RewardLine = Quorvel.Data.GarrisonProductionVO.RewardProductionVO;

namespace Quorvel.Garrison;

/// <summary>The garrison's units, production and texts, which depend on the highest arena the player has reached.</summary>
public interface IGarrisonDataProvider
{
    bool IsInteractable { get; }

    string GetMaxAFKTimeText(TimeSpan maxProductionTime);
    string GetCurrentAFKTimeText(TimeSpan productionTime);

    /// <param name="productionRate">The amount produced in the given number of hours.</param>
    string GetProductionRateText(float productionRate, float dropChance, float hours);

    string GetLockedProductionText(int requiredArenaLevel);

    List<UnitDefinition> GetActiveGarrisonUnits();

    /// <summary>The asset labels of the units.</summary>
    List<string> GetActiveGarrisonUnitsForCastle();

    /// <summary>The garrison units of the current arena that the previous one didn't have.</summary>
    List<UnitDefinition> GetUnitUnlocks(ArenaDefinition currentArena, ArenaDefinition previousArena);

    GarrisonData GetGarrisonData();

    /// <summary>Each reward with the level of the first arena that produces it.</summary>
    Dictionary<RewardLine, int> GetProductionUnlocks();

    /// <summary>How long production must run before the player can collect it.</summary>
    TimeSpan GetMinProductionTime();

    /// <summary>Whether production has reached its maximum.</summary>
    bool IsStashFull();

    DateTime GetProductionEnd();
}

sealed class GarrisonDataProvider(
    IArenaLadderDataProvider arenas,
    IGameDefinitionDataProvider definitions,
    IProductionService productionService,
    IProductionDataProvider productions) : IGarrisonDataProvider
{
    public bool IsInteractable => true;

    public string GetMaxAFKTimeText(TimeSpan maxProductionTime) =>
        Loca.GetText(Features.Garrison.ProductionPopup.MaxAFKTime, [maxProductionTime.TotalHours]);

    public string GetCurrentAFKTimeText(TimeSpan productionTime) => Loca.GetText(
        Features.Garrison.ProductionPopup.CurrentAFKTime, [NumberLocalization.ToHourMinuteSecondsTimestamp((long)productionTime.TotalSeconds)]);

    public string GetProductionRateText(float productionRate, float dropChance, float hours)
    {
        string rate = hours > 1
            ? Loca.GetText(Base.Generic.PerHours, [productionRate, hours])
            : Loca.GetText(Base.Generic.PerHour, [productionRate]);
        return dropChance < 1
            ? Loca.GetText(
                Features.Garrison.ProductionDetailPopup.ProductionRateWithDropChance, [rate, NumberLocalization.ToPercentage(dropChance, 0)])
            : rate;
    }

    public string GetLockedProductionText(int requiredArenaLevel) =>
        Loca.GetText(Features.Garrison.ProductionDetailPopup.LockedProductionText, [requiredArenaLevel]);

    public GarrisonData GetGarrisonData() => arenas.GetMaxProgressArena().GarrisonData;
    public List<UnitDefinition> GetActiveGarrisonUnits() => GetGarrisonData().Units;
    public List<string> GetActiveGarrisonUnitsForCastle() => GetActiveGarrisonUnits().ConvertAll(unit => unit.GetCastleAssetId());

    public List<UnitDefinition> GetUnitUnlocks(ArenaDefinition currentArena, ArenaDefinition previousArena) =>
        [.. currentArena.GarrisonData.Units.Except(previousArena.GarrisonData.Units)];

    public Dictionary<RewardLine, int> GetProductionUnlocks()
    {
        Dictionary<RewardLine, int> unlocks = [];
        List<RewardLine> before = [];
        foreach (var arena in definitions.GetAll<ArenaDefinition>().OrderBy(arena => arena.Level))
        {
            var lines = arena.GarrisonData.ProductionVO.RewardProductions;
            foreach (var line in lines)
            {
                if (!before.Exists(known => IsSame(known.Reward, line.Reward)))
                    unlocks[line] = arena.Level;
            }
            before = lines;
        }
        return unlocks;
    }

    static bool IsSame(IReward one, IReward other) => (one, other) switch
    {
        (ResourceReward a, ResourceReward b) => a.Resource.DefinitionId == b.Resource.DefinitionId,
        (RandomCardReward a, RandomCardReward b) => a.Rarity == b.Rarity,
        _ => false,
    };

    public TimeSpan GetMinProductionTime()
    {
        var gold = GetGarrisonData().ProductionVO.RewardProductions
            .Find(line => line.Reward is ResourceReward { Resource.DefinitionId: ResourceIds.Gold });
        if (gold is not { GenerationRate: > 0 })
            return TimeSpan.Zero;

        float hours = definitions.Get<GlobalConstantsDefinition>("garrison").GetValue("minCollectCoinAmount") / gold.GenerationRate;

        // Round to milliseconds, because a float number of hours is slightly off the whole minute.
        return TimeSpan.FromMilliseconds((long)Math.Round(hours * TimeSpan.FromHours(1).TotalMilliseconds));
    }

    public bool IsStashFull() => productionService.IsProductionFinished(GarrisonService.ProductionSourceId, GarrisonService.ProductionSlot);

    public DateTime GetProductionEnd() =>
        productions.GetProductionForSourceAndSlot(GarrisonService.ProductionSourceId, GarrisonService.ProductionSlot)?.EndsAt ?? DateTime.MinValue;
}

static class GarrisonUnitExtension
{
    internal static string GetCastleAssetId(this UnitDefinition unit) => unit.DefinitionId + "_castle";
}
