using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Simulation;

namespace Quorvel.Content;

/// <summary>Plays a battle by simple rules of thumb, like people who don't study tables.</summary>
/// <param name="favorite">A power-up that is chosen whenever it is offered.</param>
sealed class ScriptedPlayer(HeadlessBattle battle, PlayerId id, Skill skill, Random luck, string? favorite = null) : ITrialPlayer
{
    // A spell or the bell is kept until a monster gets this far.
    const float TightPosition = 0.6f;

    // With fewer units, each of them is needed where it stands, and mana is spent on more of them.
    const int FirstLine = 5;

    const int Crowded = 9;

    const string AttackRange = "attack_range";

    /// <summary>How many hits each kind of damage deals in a crowd, counting all monsters and repetitions.</summary>
    static readonly Dictionary<string, float> hitsOfDamage = new()
    {
        ["damage"] = 1, ["area_damage"] = 1, ["leaping_damage"] = 2, ["frostbite_damage"] = 0.6f, ["venom_damage"] = 4, ["puddle_damage"] = 8,
    };

    readonly MatchPlayer player = battle.Context.GetPlayer(id)!;
    readonly Dictionary<(UnitPosition Slot, string Unit), float[]> reach = [];
    uint nextDecision;
    uint lullOfWave;
    bool skipsLull;
    int topRank;
    uint topRankTick;

    public PlayerAction? Decide()
    {
        if (battle.Tick < nextDecision)
            return null;

        nextDecision = battle.Tick + (uint)(skill.SecondsBetweenDecisions * (0.5f + luck.NextSingle()) * Config.TickRateInHz);
        var entity = battle.State.GetPlayerEntity(id)!;
        if (entity.PowerUpData.IsValid && ChoosePowerUp(entity) is { } choice)
            return choice;
        if (!battle.State.IsPlayPhase())
            return null;

        var units = battle.State.Units.Where(unit => unit.OwnerId == id).ToList();
        var rank = units.Count > 0 ? units.Max(unit => unit.MergeRank) : 0;
        if (rank > topRank)
            (topRank, topRankTick) = (rank, battle.Tick);
        if (battle.Context.IsPvEBattle)
            return Sell(units) ?? Merge(units) ?? BuyLevel(entity, units) ?? Place(entity, units) ?? SkipLull(units);
        return skill.Calculates
            ? UseMagic(units) ?? MergeBest(entity, units) ?? SpendBest(entity, units)
            : UseMagic(units) ?? Merge(units) ?? BuyLevel(entity, units) ?? Place(entity, units);
    }

    /// <summary>Chooses the merge with the highest gain. In a duel, two different kinds become the next unit of the deck, which is known.</summary>
    MergeUnitsAction? MergeBest(PlayerEntity entity, List<UnitEntity> units)
    {
        var due = GetDueUnit();
        (UnitEntity Start, UnitEntity End, float Gain)? best = null;
        foreach (var start in units)
        {
            foreach (var end in units)
            {
                if (start == end || !battle.Data.AreUnitsMergeable(start, end, logError: false))
                    continue;

                var kind = start.DefinitionId == end.DefinitionId ? start.DefinitionId : due;
                var before = Estimate(start.DefinitionId, start.MergeRank, entity) + Estimate(end.DefinitionId, end.MergeRank, entity);
                var gain = (Estimate(kind, start.MergeRank + 1, entity) - before) / Math.Max(1, before);
                if (best is null || gain > best.Value.Gain)
                    best = (start, end, gain);
            }
        }

        // Space is valuable, too: the fuller the board, the more strength a merge may cost.
        var leastGain = units.Count >= battle.Board.GetUnitPositions(id).Count - 1 ? -0.5f : units.Count >= Crowded ? 0 : 0.1f;
        return best is { } merge && merge.Gain >= leastGain
            ? new MergeUnitsAction(id, battle.Tick, merge.Start.EntityId, merge.Start.Position, merge.End.EntityId, merge.End.Position)
            : null;
    }

    /// <summary>Buys a unit or a mana level, whichever gives more for its price, and waits until it can be paid.</summary>
    PlayerAction? SpendBest(PlayerEntity entity, List<UnitEntity> units)
    {
        var due = GetDueUnit();
        var price = entity.GetFinalUnitCost(battle.Data);
        var hasRoom = battle.Data.HasFreeUnitPosition(battle.State, id);
        var worth = hasRoom ? Estimate(due, 1, entity) / price : 0;
        string? kindToRaise = null;
        foreach (var kind in units.Count >= FirstLine ? units.GroupBy(unit => unit.DefinitionId) : [])
        {
            var level = entity.GetManaPowerUpLevel(kind.Key);
            if (level >= UnitDefinition.MaxManaPowerUpLevel)
                continue;

            var cost = battle.Data.GetManaPowerUpCost(level);
            var gain = kind.Sum(unit => Estimate(kind.Key, unit.MergeRank, entity, moreLevels: 1) - Estimate(kind.Key, unit.MergeRank, entity));
            if (gain / cost > worth)
                (worth, kindToRaise, price) = (gain / cost, kind.Key, cost);
        }

        if (entity.GetMana() < price)
            return null;
        if (kindToRaise is not null)
            return new ManaPowerUpAction(id, battle.Tick, kindToRaise);
        return hasRoom ? new SpawnUnitAction(id, battle.Tick, due, UnitPosition.UndefinedBoardPosition, -1) : null;
    }

    /// <summary>The damage that a unit deals per second, including that of everything it leaves behind.</summary>
    float Estimate(string unit, int rank, PlayerEntity entity, int moreLevels = 0)
    {
        var cardLevel = player.GetCardLevel(unit);
        var manaLevel = entity.GetManaPowerUpLevel(unit) + moreLevels;
        var damage = 0f;
        foreach (var (name, _) in GetUnit(unit).GetUnitCardLevel(cardLevel))
        {
            if (hitsOfDamage.TryGetValue(name, out var hits))
                damage += hits * (float)battle.Balancing.GetUnitValue(name, unit, cardLevel, rank, manaLevel);
        }

        return damage * (float)battle.Balancing.GetUnitValue("attack_speed", unit, cardLevel, rank, manaLevel);
    }

    string GetDueUnit() => player.Deck[battle.State.GetNextUnitSpawnIndex(id)].DefinitionId;

    /// <summary>Skips the pause before a wave in exchange for mana.</summary>
    SkipWarmupAction? SkipLull(List<UnitEntity> units)
    {
        if (battle.State.GetCurrentWavePhase() != WavePhaseType.Warmup || units.Count == 0)
            return null;

        var wave = battle.State.GetCurrentWave();
        if (lullOfWave != wave)
            (lullOfWave, skipsLull) = (wave, luck.NextSingle() < skill.SkipsLulls);

        var warmup = battle.Data.GetWaveWarmupConfig(wave);
        var canBeSkipped = battle.Tick - battle.State.GetCurrentWaveStartTick() > (warmup.StartDelay * Config.TickRateInHz) + 1;
        return skipsLull && warmup.SkipManaReward > 0 && canBeSkipped ? new SkipWarmupAction(id, 0, battle.Tick) : null;
    }

    /// <summary>If the objective is to sell units, sells the weakest one that isn't needed.</summary>
    SellUnitAction? Sell(List<UnitEntity> units)
    {
        if (units.Count <= FirstLine
            || battle.Context.Objectives.FirstOrDefault() is not SellUnitsObjective objective
            || battle.State.BattleStats.GetStatsForPlayer(id).GetUnitsSold() >= objective.RequiredAmount
            || luck.NextSingle() > skill.TimesMagic)
        {
            return null;
        }

        return units.Where(unit => !IsNeeded(unit, units)).MinBy(GetStrength) is { } least
            ? new SellUnitAction(id, least.EntityId, battle.Tick)
            : null;
    }

    PowerUpSelectionAction? ChoosePowerUp(PlayerEntity entity)
    {
        var wave = battle.State.GetCurrentWave();
        if (!battle.Data.UsesExperience() && entity.SelectedPowerUpIds.ContainsKey(wave))
            return null;

        var offers = entity.PowerUpData.RandomPowerUpsForWave!;
        var choice = offers.FirstOrDefault(offer => offer.PowerUpId == favorite) ?? offers[luck.Next(offers.Count)];
        return new PowerUpSelectionAction(id, battle.Tick, wave, choice);
    }

    /// <summary>Uses the bell and the spells when monsters get close. Some spells harm the rival, so the rival's trouble counts, too.</summary>
    PlayerAction? UseMagic(List<UnitEntity> units)
    {
        if (battle.Context.IsPvEBattle || units.Count == 0)
            return null;

        var tightPlaces = battle.State.Monsters.Where(monster => monster.Position > (Fix64)TightPosition).ToList();
        var morale = battle.State.GetHeroEntity(id)!.GetComponent<MoraleComponent>()!;
        if (skill.RingsBell && morale.Value >= morale.MaxValue
            && (battle.State.IsBossPhaseActive() || tightPlaces.Exists(monster => monster.OwnerId == id)))
        {
            return new UseHeroAbilityAction(id, battle.Tick);
        }

        foreach (var spell in player.InitialSpellData)
        {
            if (SpellActivationHelper.IsReady(spell.SpellDefinition, battle.Frame, id, battle.Data)
                && IsItsMoment(spell.SpellDefinitionId, tightPlaces, units))
            {
                return new UseSpellAction(id, battle.Tick, spell.SpellDefinitionId);
            }
        }

        return null;
    }

    /// <summary>Skilled players wait for the moment at which each spell is most effective.</summary>
    bool IsItsMoment(string spell, List<MonsterEntity> tightPlaces, List<UnitEntity> units)
    {
        const int Crowd = 6;

        if (luck.NextSingle() > skill.TimesMagic)
            return tightPlaces.Count > 0;

        var isBossThere = battle.State.IsBossPhaseActive();
        var isRivalInTrouble = tightPlaces.Exists(monster => monster.OwnerId != id);
        return spell switch
        {
            // Only the rival's own units damage the rival's boss.
            "spell_petrify" => isRivalInTrouble && isBossThere,
            "spell_miniBoss" => isBossThere ? isRivalInTrouble : battle.State.Monsters.Count(monster => monster.OwnerId != id) >= Crowd,

            // Copies the best unit, right after it was merged.
            "spell_cloning" => isBossThere || (topRank >= 3 && battle.Tick - topRankTick < 3 * Config.TickRateInHz),
            "spell_secondChance" => units.Count >= 4 && units.Min(unit => unit.MergeRank) >= 2,

            // Takes a share of the boss's health: most effective while it is unharmed and far away.
            "spell_allIn" => battle.State.Monsters.Any(monster => monster.OwnerId == id && monster.IsBoss && monster.Position < (Fix64)0.4f),
            _ => tightPlaces.Count > 0,
        };
    }

    MergeUnitsAction? Merge(List<UnitEntity> units)
    {
        if (luck.NextSingle() > skill.SeesPairs || (!skill.MergesEarly && battle.Data.HasFreeUnitPosition(battle.State, id)))
            return null;

        // The best pair first. In a duel, any two units of equal rank can merge, but two of the same kind are worth waiting for.
        var isCrowded = units.Count > battle.Board.GetUnitPositions(id).Count - 3;
        foreach (var unit in units.OrderByDescending(unit => unit.MergeRank))
        {
            var other = units.Find(other => other != unit
                && other.MergeRank == unit.MergeRank
                && (other.DefinitionId == unit.DefinitionId || (isCrowded && battle.Context.UseSmartMerge))
                && !IsNeeded(other, units));
            if (other is not null && unit.MergeRank < UnitDefinition.MaxMergeRank)
                return new MergeUnitsAction(id, battle.Tick, other.EntityId, other.Position, unit.EntityId, unit.Position);
        }

        return null;
    }

    /// <summary>Whether one of the paths would be open without the unit, as no other reaches much of it.</summary>
    bool IsNeeded(UnitEntity unit, List<UnitEntity> units)
    {
        const float Open = 0.2f;

        var reached = GetReach(unit.Position, unit.DefinitionId);
        return Enumerable.Range(0, reached.Length).Any(path =>
            reached[path] > Open && !units.Exists(other => other != unit && GetReach(other.Position, other.DefinitionId)[path] > Open));
    }

    /// <summary>Buys a mana level if it strengthens the board more than new units for the same mana.</summary>
    ManaPowerUpAction? BuyLevel(PlayerEntity entity, List<UnitEntity> units)
    {
        if (!skill.BuysLevels || units.Count == 0)
            return null;

        var mana = entity.GetMana();
        var unitCost = entity.GetFinalUnitCost(battle.Data);
        var total = units.Sum(GetStrength);
        foreach (var kind in units.GroupBy(unit => unit.DefinitionId).OrderByDescending(kind => kind.Sum(GetStrength)))
        {
            var level = entity.GetManaPowerUpLevel(kind.Key);
            if (level >= UnitDefinition.MaxManaPowerUpLevel)
                continue;

            var price = battle.Data.GetManaPowerUpCost(level);
            var gain = kind.Sum(GetStrength) * 0.4f;
            var gainOfUnits = total / units.Sum(unit => 1 << (unit.MergeRank - 1)) * price / unitCost;
            var isFull = units.Count == battle.Board.GetUnitPositions(id).Count;
            if (gain > gainOfUnits || isFull)
                return mana >= price ? new ManaPowerUpAction(id, battle.Tick, kind.Key) : null;
        }

        return null;
    }

    PlayerAction? Place(PlayerEntity entity, List<UnitEntity> units)
    {
        if (entity.GetMana() < entity.GetFinalUnitCost(battle.Data) || !battle.Data.HasFreeUnitPosition(battle.State, id))
            return null;

        if (!battle.Context.UseManualPlacement)
        {
            var due = player.Deck[battle.State.GetNextUnitSpawnIndex(id)];
            return new SpawnUnitAction(id, battle.Tick, due.DefinitionId, UnitPosition.UndefinedBoardPosition, -1);
        }

        var cards = player.Deck.Where(card => !battle.Data.IsUnitLocked(card.DefinitionId)).ToList();
        var card = ChooseCard(cards, units, needsHelpers: entity.SpawnedUnitsCount >= FirstLine);
        var free = battle.Data.GetFreeUnitPositions(battle.State, id);
        var covered = Enumerable.Range(0, battle.Board.GetPathCount(id))
            .Select(path => units.Sum(unit => GetReach(unit.Position, unit.DefinitionId)[path] * (1 << (unit.MergeRank - 1))))
            .ToArray();
        var slot = luck.NextSingle() < skill.SeesPlaces
            ? free.MaxBy(slot => GetNeed(slot, card, covered))!
            : free[luck.Next(free.Count)];

        // Buys the buff of a slot before placing a unit there, or chooses another slot.
        if (battle.Board.GetUnitSlotModifier(slot, id) is { ManaCost: > 0 } buff && !entity.HasPurchasedSlotBuff(slot))
        {
            if (skill.BuysLevels && entity.SpawnedUnitsCount >= FirstLine && entity.GetMana() >= buff.ManaCost)
                return new BuySlotBuffAction(id, slot, battle.Tick);
            free =
            [
                .. free.Where(other =>
                    battle.Board.GetUnitSlotModifier(other, id) is not { ManaCost: > 0 } || entity.HasPurchasedSlotBuff(other)),
            ];
            if (free.Count == 0)
                return null;
            slot = free[luck.Next(free.Count)];
        }

        return new SpawnUnitAction(id, battle.Tick, card, slot, IndexOf(card));
    }

    /// <summary>Chooses one helper of each kind once the first line stands, otherwise a card that completes a pair, otherwise the strongest.</summary>
    string ChooseCard(List<UnitCardData> cards, List<UnitEntity> units, bool needsHelpers)
    {
        var helpers = cards.FindAll(card => GetUnit(card.DefinitionId).UnitType is UnitType.Support or UnitType.Debuff);
        var seesMore = luck.NextSingle() < skill.SeesPlaces;
        if (needsHelpers && seesMore && helpers.Find(card => !units.Exists(unit => unit.DefinitionId == card.DefinitionId)) is { } missing)
            return missing.DefinitionId;

        if (luck.NextSingle() < skill.SeesPairs
            && units.Find(unit => unit.MergeRank == 1 && cards.Exists(card => card.DefinitionId == unit.DefinitionId)) is { } single)
        {
            return single.DefinitionId;
        }

        var fighters = cards.Except(helpers).ToList();
        var choice = fighters.Count > 0 ? fighters : cards;
        return seesMore
            ? choice.MaxBy(card => GetWorth(card) * (0.5f + luck.NextSingle()))!.DefinitionId
            : choice[luck.Next(choice.Count)].DefinitionId;
    }

    /// <summary>The damage that a card deals per second. Damage to monsters other than the target counts in a crowd.</summary>
    float GetWorth(UnitCardData card)
    {
        const float Crowd = 12;

        var values =
            GetUnit(card.DefinitionId).GetUnitCardLevel(card.CardLevel).ToDictionary(value => value.Key, value => (float)value.Value);
        var crowd = Math.Min(1, battle.State.Monsters.Count(monster => monster.OwnerId == id) / Crowd);
        var damage = values.Where(value => value.Key.EndsWith("damage", StringComparison.Ordinal))
            .Sum(value => value.Key == "damage" ? value.Value : value.Value * crowd);
        return damage * values["attack_speed"] * values.GetValueOrDefault(AttackRange, 1);
    }

    int IndexOf(string unit) => player.Deck.ToList().FindIndex(card => card.DefinitionId == unit);

    UnitDefinition GetUnit(string unit) => battle.Balancing.Get<UnitDefinition>(unit);

    float GetStrength(UnitEntity unit) =>
        GetUnit(unit.DefinitionId).GetUnitCardLevel(unit.CardLevel).GetVariable("damage", out _)
            ? (float)(battle.Balancing.GetUnitValue("damage", unit.GetEntityData()) * unit.AttackSpeed)
            : 0;

    /// <summary>Reach counts most on the paths that the other units cover least.</summary>
    float GetNeed(UnitPosition slot, string unit, float[] covered) =>
        GetReach(slot, unit).Zip(covered, (reached, present) => reached / (1 + present)).Sum();

    /// <summary>The share of each path that lies within the unit's range.</summary>
    float[] GetReach(UnitPosition slot, string unit)
    {
        const int Steps = 40;

        if (reach.TryGetValue((slot, unit), out var known))
            return known;

        var range = battle.Balancing.GetUnitValue(AttackRange, unit, player.GetCardLevel(unit), 1, 1);
        var place = battle.Board.GetUnitWorldPosition(slot, id);
        return reach[(slot, unit)] =
        [
            .. Enumerable.Range(0, battle.Board.GetPathCount(id)).Select(path =>
                range == Fix64.MaxValue ? 0f : Enumerable.Range(0, Steps).Count(step => IsReached(path, step)) / (float)Steps),
        ];

        bool IsReached(int path, int step) =>
            PositionUtils.IsInRadius(place, battle.Board.GetPathWorldPosition((Fix64)(step / (float)Steps), id, path), range);
    }
}
