using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Simulation;

namespace Quorvel.Content;

/// <summary>
/// Imitates the game's own bot for duels, whose strategies are in the game's Battle/Bot: one idea at a time, and a pause between decision and action.
/// Changes to the game's bot must be repeated here, or the measured duels differ from those that people play.
/// </summary>
sealed class RivalBot(HeadlessBattle battle, PlayerId id, Random luck) : ITrialPlayer
{
    const int ShortestSpellInterval = 7;
    const int LongestSpellInterval = 14;

    static readonly Fix64 tightPosition = (Fix64)0.75f;

    /// <summary>The total of merge ranks of one kind on the board that the bot requires before it buys the next mana level.</summary>
    static readonly int[] ranksForLevel = [0, 5, 7, 10, 13];

    readonly MatchPlayer player = battle.Context.GetPlayer(id)!;
    Func<PlayerAction?>? idea;
    uint ideaTick;
    uint spellTick = TickUtils.SecondsToTicks(ShortestSpellInterval);
    uint spawnTick;
    int spawnedUnits = -1;
    int lastUnits;
    string? savesFor;

    PlayerEntity Entity => battle.State.GetPlayerEntity(id)!;

    public PlayerAction? Decide()
    {
        var wave = battle.State.GetCurrentWave();
        if (Entity is { PowerUpData: { IsValid: true } offer } && !Entity.SelectedPowerUpIds.ContainsKey(wave))
            return new PowerUpSelectionAction(id, battle.Tick, wave, offer.RandomPowerUpsForWave![luck.Next(offer.RandomPowerUpsForWave.Count)]);
        if (!battle.State.IsPlayPhase())
            return null;

        PlayerAction? action = null;
        if (idea is not null && battle.Tick >= ideaTick)
        {
            action = idea();
            idea = null;
        }

        if (idea is null)
            Think([.. battle.State.Units.Where(unit => unit.OwnerId == id)]);
        return action;
    }

    void Plan(Func<PlayerAction?> next)
    {
        var seconds = float.Lerp(GlobalBotConfig.BotRandomDelayLowerBoundary, GlobalBotConfig.BotRandomDelayUpperBoundary, luck.NextSingle());
        (idea, ideaTick) = (next, battle.Tick + TickUtils.SecondsToTicks(seconds));
    }

    void Think(List<UnitEntity> units)
    {
        var unitsChanged = units.Count != lastUnits;
        lastUnits = units.Count;
        var canPay = Entity.GetMana() >= Entity.GetFinalUnitCost(battle.Data);
        if (Entity.SpawnedUnitsCount < (int)GlobalBotConfig.BotInitialUnitSpawnAmount)
        {
            if (canPay)
                Plan(Buy);
            return;
        }

        if (battle.Tick % Config.TickRateInHz == 0 && WantsHero(units))
        {
            Plan(() => new UseHeroAbilityAction(id, battle.Tick));
            return;
        }

        // While it saves for a level, it buys no units.
        if (savesFor is null || !IsLevelWanted(units, savesFor))
            savesFor = Draw([.. units.Select(unit => unit.DefinitionId).Distinct().Where(kind => IsLevelWanted(units, kind))]);
        if (savesFor is { } kind)
        {
            if (CanPayLevel(kind))
            {
                savesFor = null;
                Plan(() => battle.State.HasUnitOnBoard(id, kind) && CanPayLevel(kind) ? new ManaPowerUpAction(id, battle.Tick, kind) : null);
                return;
            }

            canPay = false;
        }

        var hasRoom = battle.Data.HasFreeUnitPosition(battle.State, id);
        canPay = canPay && IsRestedFromBuying();
        if ((unitsChanged || (canPay && !hasRoom)) && PlanMerge(units))
            return;
        if (battle.Tick >= spellTick && PlanSpell())
            return;
        if (canPay && hasRoom)
            Plan(Buy);
    }

    bool IsLevelWanted(List<UnitEntity> units, string kind)
    {
        var level = Entity.GetManaPowerUpLevel(kind);
        var ranks = units.Where(unit => unit.DefinitionId == kind).Sum(unit => unit.MergeRank);
        return level < ranksForLevel.Length && ranks > 0 && ranks >= ranksForLevel[level];
    }

    bool CanPayLevel(string kind) => Entity.GetMana() >= battle.Data.GetManaPowerUpCost(Entity.GetManaPowerUpLevel(kind));

    /// <summary>With few trophies, it pauses after each unit.</summary>
    bool IsRestedFromBuying()
    {
        if (Entity.SpawnedUnitsCount > spawnedUnits)
        {
            spawnedUnits = Entity.SpawnedUnitsCount;
            var handicap = Math.Max(0, 1 - (player.LadderProgress / GlobalBotConfig.BotSpawnHandicapTrophyLimit));
            spawnTick = battle.Tick + TickUtils.SecondsToTicks((int)MathF.Round(handicap * GlobalBotConfig.BotSpawnHandicapMaxDelay));
        }

        return battle.Tick >= spawnTick;
    }

    SpawnUnitAction? Buy()
    {
        if (Entity.GetMana() < Entity.GetFinalUnitCost(battle.Data) || !battle.Data.HasFreeUnitPosition(battle.State, id))
            return null;

        var due = player.Deck[battle.State.GetNextUnitSpawnIndex(id)];
        return new SpawnUnitAction(id, battle.Tick, due.DefinitionId, UnitPosition.UndefinedBoardPosition, -1);
    }

    bool WantsHero(List<UnitEntity> units)
    {
        var morale = battle.State.GetHeroEntity(id)!.GetComponent<MoraleComponent>()!;
        if (morale.Value < morale.MaxValue)
            return false;

        var monsters = battle.State.Monsters.Where(monster => monster.OwnerId == id);
        return battle.State.IsBossPhaseActive() ? monsters.Any() && units.Count > 0 : monsters.Any(monster => monster.Position > tightPosition);
    }

    bool PlanSpell()
    {
        spellTick = battle.Tick + TickUtils.SecondsToTicks(luck.Next(ShortestSpellInterval, LongestSpellInterval));
        var ready = player.InitialSpellData.Select(spell => spell.SpellDefinition!).Where(IsReady).ToList();
        var chance = (GlobalBotConfig.BotSpellBaseChance + (player.LadderProgress / GlobalBotConfig.BotSpellChanceGrowthDivisor)) * ready.Count;
        if (luck.NextSingle() >= chance || Draw(ready) is not { } spell)
            return false;

        Plan(() => IsReady(spell) ? new UseSpellAction(id, battle.Tick, spell.DefinitionId) : null);
        return true;

        bool IsReady(SpellDefinition definition) => SpellActivationHelper.IsReady(definition, battle.Frame, id, battle.Data);
    }

    bool PlanMerge(List<UnitEntity> units)
    {
        var lowest = units.Where(unit => unit.MergeRank < UnitDefinition.MaxMergeRank && !unit.HasModifier(ModifierTag.Petrify))
            .GroupBy(unit => unit.MergeRank).Where(rank => rank.Count() > 1).MinBy(rank => rank.Key)?.ToList();
        var reduction = GlobalBotConfig.BotMergeBaseChanceReduction + (player.LadderProgress / GlobalBotConfig.BotMergeChanceReductionDivisor);
        var freeSlots = battle.Board.GetUnitPositions(id).Count - units.Count;
        if (lowest is null || luck.NextSingle() < reduction * freeSlots)
            return false;

        var start = Draw(lowest)!;
        lowest.Remove(start);
        var end = Draw(lowest)!;
        Plan(() => battle.State.Units.Find(start.EntityId) is { } first && battle.State.Units.Find(end.EntityId) is { } second
            && battle.Data.AreUnitsMergeable(first, second, logError: false)
                ? new MergeUnitsAction(id, battle.Tick, first.EntityId, first.Position, second.EntityId, second.Position)
                : null);
        return true;
    }

    T? Draw<T>(List<T> choice) where T : class => choice.Count > 0 ? choice[luck.Next(choice.Count)] : null;
}
