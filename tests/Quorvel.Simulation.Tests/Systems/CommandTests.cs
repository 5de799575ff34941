namespace Quorvel.Simulation.Tests;

/// <summary>The actions of players: units, mana, spells and the hero.</summary>
public sealed class CommandTests : IDisposable
{
    static readonly PlayerId Own = TestBattle.Own;
    static readonly PlayerId Bot = TestBattle.Bot;

    readonly PlayedBattle battle = CreateBattle();

    SimulationState State => battle.State;
    TestBattle Board => battle.Battle;

    public void Dispose() => battle.Dispose();

    [Fact]
    public void Each_unit_costs_more_even_within_a_tick()
    {
        battle.Do(SpawnAt(battle, 0, "archer", 3), SpawnAt(battle, 1, "mage", 5), SpawnAt(battle, 0, "archer", 7));
        battle.Do(SpawnNext(battle));

        Assert.Equal((4, 0), (battle.Own.SpawnedUnitsCount, battle.Own.GetMana()));
        Assert.Equal(4, State.Units.Select(unit => unit.Position).Distinct().Count());
        Assert.Equal(["archer", "archer", "mage"], State.Units.Take(3).Select(unit => unit.DefinitionId).Order());
        var stats = State.BattleStats.GetStatsForPlayer(Own);
        Assert.Equal((4, 100), (stats.GetTotalSpawnedUnits(), stats.GetManaSpend()));
    }

    [Fact]
    public void Merge_replaces_both_units_with_a_higher_rank_in_the_second_slot()
    {
        var (start, end) = (Board.AddUnit(Own, "archer", 0), Board.AddUnit(Own, "archer", 4));

        Assert.EndsWith("Player tried to merge units that don't exist.", battle.Refuse(Merge(start, end), Merge(start, end)));

        var merged = Assert.Single(State.Units);
        Assert.Equal(("archer", 2, end.Position, true), (merged.DefinitionId, merged.MergeRank, merged.Position, merged.WasMerged));
        Assert.Same(merged.ChangeContext, start.ChangeContext);
        Assert.Single(battle.Heard<SimulationMessages.UnitsMergedMessage>());
    }

    [Fact]
    public void Instant_merge_costs_as_much_as_a_new_unit()
    {
        var (end, other) = (Board.AddUnit(Own, "archer", 4), Board.AddUnit(Own, "archer", 5));
        battle.Own.SpawnedUnitsCount = 9;

        Assert.EndsWith("Not enough mana to spawn unit. Current:0 < Needed:110", battle.Refuse(MergeNew(end, 0), MergeNew(other, 0)));

        Assert.Equal(
            [("archer", 1, other.Position), ("archer", 2, end.Position)],
            State.Units.Select(unit => (unit.DefinitionId, unit.MergeRank, unit.Position)));
        Assert.Equal((0, 10), (battle.Own.GetMana(), battle.Own.SpawnedUnitsCount));
    }

    [Fact]
    public void Refund_rises_with_the_rank_and_arrives_in_the_next_tick()
    {
        // Four units were bought: the next costs 50.
        battle.Own.SpawnedUnitsCount = 4;
        int[] refunds = [25, 29, 33, 37, 41, 45, 50];
        for (var rank = 1; rank <= refunds.Length; rank++)
        {
            var unit = Board.AddUnit(Own, "archer", 0, rank);
            var mana = battle.Own.GetMana();
            battle.Do(tick => new SellUnitAction(Own, unit.EntityId, tick));
            Assert.Equal(mana, battle.Own.GetMana());
            battle.Do();
            Assert.Equal(mana + refunds[rank - 1], battle.Own.GetMana());
        }

        Assert.Empty(State.Units);
        Assert.Equal(refunds.Select(refund => (long)refund), battle.Heard<SimulationMessages.UnitSoldMessage>().Select(sale => sale.ManaGain));
    }

    [Fact]
    public void Mana_power_up_applies_to_current_and_later_units_of_the_kind()
    {
        var (archer, rivals) = (Board.AddUnit(Own, "archer", 0), Board.AddUnit(Bot, "archer", 0));
        battle.GiveMana(1300);

        battle.Do(PowerUp("archer"), PowerUp("archer"), PowerUp("archer"), PowerUp("archer"));

        Assert.Equal((5, 1, 0), (archer.ManaPowerUp, rivals.ManaPowerUp, battle.Own.GetMana()));
        battle.GiveMana(50);
        battle.Do(SpawnAt(battle, 0, "archer", 5));
        Assert.Equal(5, State.Units[^1].ManaPowerUp);
        Assert.Equal(4, battle.Heard<SimulationMessages.VisualEffectMessage>().Count(message => message.EntityId == archer.EntityId));
    }

    [Fact]
    public void Slot_buff_can_be_bought_only_once()
    {
        var slot = Board.Board.GetUnitPositions(Own)[2];
        Board.Board.Buffs[slot] = new UnitSlotBuff { ModifierTag = ModifierTag.AttackSpeed, Value = 0.25f, ManaCost = 100 };
        Func<uint, PlayerAction> buy = tick => new BuySlotBuffAction(Own, slot, tick);

        Assert.EndsWith("has already been purchased.", battle.Refuse(buy, buy));

        Assert.Equal(0, battle.Own.GetMana());
        Assert.Equal((true, false), (battle.Own.HasPurchasedSlotBuff(slot), battle.Bot.HasPurchasedSlotBuff(slot)));
    }

    [Fact]
    public void Hero_ability_requires_full_morale()
    {
        Board.AddGraph(
            "ability_hero_trainer",
            "1 Start; 2 AddModifier{ModifierTag Mana}; 3 PlayerEntity; 4 Value{ValueFix 7}; 5 Destroy; 1:0>2:0, 3:3>2:3, 4:12>2:12, 2:0>5:0");
        Func<uint, PlayerAction> useAbility = tick => new UseHeroAbilityAction(Own, tick);

        // 36 morale at 0.03 per tick takes 1201 ticks, because 0.03 is rounded down.
        battle.Play(1198);
        Assert.EndsWith("Player tried to use a hero ability when it wasn't ready.", battle.Refuse(useAbility));
        Assert.EndsWith("Player tried to use a hero ability when it wasn't ready.", battle.Refuse(useAbility, useAbility));
        Assert.Equal([(Bot, false), (Own, true)], State.Heroes.Select(hero => (hero.OwnerId, hero.Morale == 0)));

        battle.Play(3);
        Assert.Equal(107, battle.Own.GetMana());
        Assert.Empty(State.PathEffects);
        Assert.Empty(State.ToBeDestroyed);
    }

    [Fact]
    public void Spells_run_on_their_player_and_have_a_cooldown()
    {
        battle.Play(299);
        Func<uint, PlayerAction> cast = tick => new UseSpellAction(Own, tick, "spell_mana");

        battle.Do(cast);
        Assert.EndsWith("Spell spell_mana is on cooldown.", battle.Refuse(cast));
        battle.Play(297);
        Assert.EndsWith("Spell spell_mana is on cooldown.", battle.Refuse(cast));
        battle.Do(cast);
        battle.Play(300);
        Assert.EndsWith("Spell spell_mana is not available for player Player OFFLINE - Entity 2.", battle.Refuse(cast));

        Assert.Equal(200, battle.Own.GetMana());
        Assert.False(battle.Own.HasBehavior("spell_mana"));
        Assert.Equal(2, State.BattleStats.GetStatsForPlayer(Own).GetUsedSpellAmount("spell_mana"));
    }

    public static TheoryData<string> Refusals => [.. Refused.Keys];

    /// <summary>Rejected actions by the reason that is logged.</summary>
    static readonly Dictionary<string, Func<PlayedBattle, Func<uint, PlayerAction>>> Refused = new()
    {
        ["Not enough mana to spawn unit. Current:100 < Needed:110"] = battle =>
        {
            battle.Own.SpawnedUnitsCount = 10;
            return SpawnNext(battle);
        },
        ["Player tried to merge units that don't belong to them."] = battle => Merge(OwnUnit(battle), RivalUnit(battle)),
        ["Player tried to merge units that are not at the correct position."] = battle =>
        {
            var (start, end) = (OwnUnit(battle), battle.Battle.AddUnit(Own, "archer", 1));
            return tick => new MergeUnitsAction(Own, tick, start.EntityId, end.Position, end.EntityId, end.Position);
        },
        ["Selected Unit index is default value. Expected one of the deck index. Selected Index :-1 "] = battle => MergeNew(OwnUnit(battle), -1),
        ["Player tried to merge units that are greater than MergeRank."] = battle => MergeNew(battle.Battle.AddUnit(Own, "archer", 1, 2), 0),
        ["Player tried to sell a unit that don't belong to them."] = battle => Sell(RivalUnit(battle).EntityId),
        ["Player tried to sell a unit that doesnt exist."] = battle => Sell(new EntityId(RivalUnit(battle).EntityId.Value, Own)),
        ["No slot buff available at position 0/(2, 1)"] = battle => BuyBuff(battle, 5),
        ["not enough Mana to buy slot buff at 0/(1, 1) (Required: 101, Available: 100)."] = battle =>
        {
            battle.Battle.Board.Buffs[battle.Battle.Board.GetUnitPositions(Own)[4]] = new UnitSlotBuff { ManaCost = 101 };
            return BuyBuff(battle, 4);
        },
        ["Player tried to power up unit archer which is already at max."] = battle =>
        {
            battle.Own.SetManaPowerUpLevel("archer", 5);
            return PowerUp("archer");
        },
        ["Player tried to power up unit archer but doesn't have enough mana."] = battle =>
        {
            battle.Own.SetManaPowerUpLevel("archer", 2);
            return PowerUp("archer");
        },
        ["Player can't use mana upgrade unit priest when it isn't currently on the board."] = battle =>
        {
            OwnUnit(battle);
            battle.Battle.AddUnit(Bot, "priest", 0);
            return PowerUp("priest");
        },
        ["Spell spell_late is not usable in wave 1."] = _ => Cast("spell_late"),
        ["Spell spell_boss is not usable in wave 1."] = _ => Cast("spell_boss"),
        ["Spell spell_petrify cannot be activated."] = _ => Cast("spell_petrify"),
        ["Spell spell_cloning cannot be activated."] = _ => Cast("spell_cloning"),
        ["Spell spell_allIn cannot be activated."] = _ => Cast("spell_allIn"),
        ["Spell spell_secondChance cannot be activated."] = _ => Cast("spell_secondChance"),
    };

    [Theory]
    [MemberData(nameof(Refusals))]
    public void Rejected_actions_leave_the_state_unchanged_and_name_the_reason(string reason)
    {
        var command = Refused[reason](battle);
        Assert.Equal("Error Simulation_System: " + reason, battle.Refuse(command));
        var state = StateHash.Describe(State);

        battle.Dispose();
        using var twin = CreateBattle();
        Refused[reason](twin);
        twin.Do();
        Assert.Equal(StateHash.Describe(twin.State), state);
    }

    [Fact]
    public void Spawning_on_a_full_board_fails_and_costs_nothing()
    {
        for (var slot = 0; slot < 15; slot++)
            Board.AddUnit(Own, "archer", slot);

        Assert.Contains("Cannot find free position for unit. Board is full?", battle.Refuse(SpawnNext(battle)));
        Assert.Contains("Cannot find free position for unit. Board is full?", battle.Refuse(SpawnAt(battle, 0, "archer", 3)));
        battle.Do(tick => new SpawnSpecificUnitCheatAction(Own, tick, 0, false));
        Assert.Equal((15, 100, 0), (State.Units.Count, battle.Own.GetMana(), battle.Own.SpawnedUnitsCount));
    }

    [Fact]
    public void Cheat_spawns_a_unit_even_without_enough_mana()
    {
        battle.Do(tick => new SpawnSpecificUnitCheatAction(Own, tick, 2, noCost: true));
        Assert.Equal(("priest", 0, 100), (State.Units[0].DefinitionId, battle.Own.SpawnedUnitsCount, battle.Own.GetMana()));

        battle.Own.SpawnedUnitsCount = 9;
        battle.Do(tick => new SpawnSpecificUnitCheatAction(Own, tick, 1, noCost: false));
        Assert.StartsWith("Warning Simulation_System: Not enough mana to spawn mage! Current:0 < Needed:110", battle.Refuse(
            tick => new SpawnSpecificUnitCheatAction(Own, tick, 1, noCost: false)));
        Assert.Equal((3, 11, 0), (State.Units.Count, battle.Own.SpawnedUnitsCount, battle.Own.GetMana()));
    }

    static PlayedBattle CreateBattle()
    {
        var definitions = new GameDefinitionModel();
        string[] conditional = ["spell_petrify", "spell_cloning", "spell_allIn", "spell_secondChance"];
        var battle = new PlayedBattle(new TestBattle(
            waves: [Design.Wave()],
            spells:
            [
                definitions.Spell("spell_mana", 2, unlockWave: 1),
                definitions.Spell("spell_late", 2, unlockWave: 2),
                definitions.Spell("spell_boss", 2, isBossPhaseOnly: true),
                .. conditional.Select(id => definitions.Spell(id, 2)),
            ],
            definitions: definitions));
        battle.Battle.AddGraph(
            "spell_mana",
            "1 Start; 2 AddModifier{Target Self, ModifierTag Mana}; 3 Value{ValueFix 50}; 4 RemoveBehavior; 1:0>2:0, 3:12>2:12, 2:0>4:0");
        battle.Do();
        return battle;
    }

    static UnitEntity OwnUnit(PlayedBattle battle) => battle.Battle.AddUnit(Own, "archer", 0);
    static UnitEntity RivalUnit(PlayedBattle battle) => battle.Battle.AddUnit(Bot, "archer", 0);

    static Func<uint, PlayerAction> SpawnNext(PlayedBattle battle)
    {
        var unitId = battle.Battle.Context.GetPlayer(Own)!.Deck[battle.State.GetNextUnitSpawnIndex(Own)].DefinitionId;
        return tick => new SpawnUnitAction(Own, tick, unitId, UnitPosition.UndefinedBoardPosition, -1);
    }

    static Func<uint, PlayerAction> SpawnAt(PlayedBattle battle, int deckIndex, string unitId, int slot) =>
        tick => new SpawnUnitAction(Own, tick, unitId, battle.Battle.Board.GetUnitPositions(Own)[slot], deckIndex);

    static Func<uint, PlayerAction> Merge(UnitEntity start, UnitEntity end) =>
        tick => new MergeUnitsAction(Own, tick, start.EntityId, start.Position, end.EntityId, end.Position);

    static Func<uint, PlayerAction> MergeNew(UnitEntity end, int deckIndex) =>
        tick => new InstantMergeUnitAction(Own, tick, "archer", deckIndex, end.EntityId, end.Position);

    static Func<uint, PlayerAction> Sell(EntityId unitId) => tick => new SellUnitAction(Own, unitId, tick);
    static Func<uint, PlayerAction> PowerUp(string unitId) => tick => new ManaPowerUpAction(Own, tick, unitId);
    static Func<uint, PlayerAction> Cast(string spellId) => tick => new UseSpellAction(Own, tick, spellId);

    static Func<uint, PlayerAction> BuyBuff(PlayedBattle battle, int slot) =>
        tick => new BuySlotBuffAction(Own, battle.Battle.Board.GetUnitPositions(Own)[slot], tick);
}
