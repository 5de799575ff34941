namespace Quorvel.Simulation.Tests;

/// <summary>How entities are added, changed, merged, removed and copied.</summary>
public class StateTests
{
    static readonly PlayerId Own = TestBattle.Own;
    static readonly PlayerId Bot = TestBattle.Bot;
    readonly TestBattle battle = new();
    SimulationState State => battle.State;

    [Fact]
    public void Removed_entities_do_not_exist_but_can_be_found_until_the_cleanup()
    {
        var removed = new List<UnitEntity>();
        battle.GetPlayer(Own).OnUnitRemoved += removed.Add;
        var unit = battle.AddUnit(Own, "archer", 0);
        battle.AddUnit(Bot, "archer", 0);

        Assert.True(State.RemoveEntity(unit.EntityId, EntityType.Unit));

        Assert.Equal([unit], removed);
        Assert.True(unit.ToBeDestroyed);
        Assert.False(State.DoesEntityExist(unit.EntityId));
        Assert.Same(unit, State.GetEntity(unit.EntityId));
        Assert.True(State.RemoveEntity(unit.EntityId, EntityType.Any));
        Assert.False(State.RemoveEntity(unit.EntityId, EntityType.Unit));

        State.CleanupDestroyedEntities();
        Assert.Null(State.GetEntity(unit.EntityId));
        Assert.Single(State.Units);
    }

    [Fact]
    public void Removing_a_boss_reports_its_remaining_health()
    {
        var boss = battle.AddMonster(Own, "boss", health: 100);
        boss.AddModifier(new DamageValueModifier(0, EntityId.Invalid, ModifierTag.Damage, (Fix64)30.5f, false, DamageType.Regular));
        battle.TickEntities();

        State.RemoveEntity(boss.EntityId, EntityType.Monster);

        var message = Assert.IsType<SimulationMessages.BossRemovedMessage>(Assert.Single(State.SimulationMessages));
        Assert.Equal((Own, "boss", 69), (message.PlayerId, message.BossDefinitionId, message.BossFinalHp));
    }

    [Fact]
    public void Monsters_and_projectiles_move_to_the_end_of_their_path()
    {
        var monster = battle.AddMonster(Own, position: 0.98f, speed: 0.0125f);
        battle.TickEntities();
        battle.TickEntities();
        Assert.Equal((0.9925, 1.0), (Math.Round((double)monster.PositionAtFrameStart, 4), (double)monster.Position));

        var shot = EntityFactory.CreateProjectileEntity(
            battle.Data, State.CreateEntityId(Own), 0, "arrow", battle.AddUnit(Own, "archer", 0).GetEntityData(),
            AttackTargetType.PathPosition, targetEntity: monster, targetPosition: Fix64.Half, pathId: 0, speed: Fix64.Half);
        State.AddEntity(shot);
        Assert.Equal(EntityId.Invalid, shot.TargetEntityId);
        battle.TickEntities();
        battle.TickEntities();
        State.RemoveEntity(shot.EntityId, EntityType.Projectile);
        State.CleanupDestroyedEntities();
        Assert.Equal(new ProjectileInfo(1, 0), State.BattleStats.GetProjectileStats().GetStats()["arrow"]);
    }

    [Fact]
    public void Merging_equal_units_raises_the_rank_and_transfers_kept_modifiers()
    {
        var end = battle.AddUnit(Own, "archer", 3, mergeRank: 2);
        end.AddModifier(new ValueModifier<Fix64>(0, EntityId.Invalid, ModifierTag.AttackSpeed, "kept", 1, null, keepOnMerge: true));
        end.AddModifier(new ValueModifier<Fix64>(0, EntityId.Invalid, ModifierTag.AttackSpeed, "lost", 1, null, keepOnMerge: false));
        var nextIndex = State.GetNextUnitSpawnIndex(Own);

        var merged = Merge(end, "archer");

        Assert.Equal(("archer", 3, end.Position), (merged.DefinitionId, merged.MergeRank, merged.Position));
        Assert.Equal("kept", Assert.Single(merged.GetComponent<AttackSpeedComponent>()!.Modifiers).Group);
        Assert.Equal(nextIndex, State.GetNextUnitSpawnIndex(Own));
        var stats = State.BattleStats.GetStatsForPlayer(Own);
        Assert.Equal((1, 1, 1), (stats.GetTotalUnitMerges(), stats.GetSameUnitMerges("archer"), stats.GetMaxConcurrentUnitMergeRanks()[3]));
    }

    [Fact]
    public void Merging_different_units_creates_the_next_unit_and_draws_another()
    {
        State.GetSystemState<SpawnUnitActionSystemState>().GetPlayerSystemState(Own).NextSpawnIndex = 2;
        battle.GetPlayer(Own).SetManaPowerUpLevel("priest", 4);

        var merged = Merge(battle.AddUnit(Own, "archer", 3), "mage");

        Assert.Equal(("priest", 2, 4), (merged.DefinitionId, merged.MergeRank, merged.ManaPowerUp));
        Assert.Equal(battle.Random.GetIntInRange(Own, battle.Frame.Tick, 0, 3), State.GetNextUnitSpawnIndex(Own));
        Assert.Equal(0, State.BattleStats.GetStatsForPlayer(Own).GetSameUnitMerges("archer"));
    }

    [Fact]
    public void Invalid_merges_log_the_first_reason()
    {
        using var log = new LogRecorder();
        var pve = new TestBattle(againstBot: false);
        var archer = pve.AddUnit(Own, "archer", 0);
        var mage = pve.AddUnit(Own, "mage", 1);
        var petrified = pve.AddUnit(Own, "archer", 2);
        petrified.AddModifier(new Modifier(0, EntityId.Invalid, ModifierTag.Petrify, null, null, false));
        var best = pve.AddUnit(Own, "archer", 3, mergeRank: 7);
        log.Lines.Clear();

        Assert.False(pve.Data.AreUnitsMergeable(archer, null, true));
        Assert.False(pve.Data.AreUnitsMergeable(archer, archer, true));
        Assert.False(pve.Data.AreUnitsMergeable(archer, best, true));
        Assert.False(pve.Data.AreUnitsMergeable(archer, pve.AddUnit(Own, "archer", 4, mergeRank: 2), true));
        Assert.False(pve.Data.AreUnitsMergeable(archer, mage, true));
        Assert.False(pve.Data.AreUnitsMergeable(archer, petrified, true));
        Assert.False(pve.Data.AreUnitsMergeable(archer, petrified, false));
        Assert.True(pve.Data.AreUnitsMergeable(archer, pve.AddUnit(Own, "archer", 5), true));
        Assert.True(battle.Data.AreUnitsMergeable(battle.AddUnit(Own, "archer", 0), battle.AddUnit(Own, "mage", 1), true));

        // The same rules apply to a unit that is bought directly into the merge.
        Assert.Equal([true, false], new[] { "archer", "mage" }.Select(card => pve.Data.AreUnitsMergeableWithUnitId(card, archer, false)));
        Assert.True(battle.Data.AreUnitsMergeableWithUnitId("mage", archer, false));

        string[] reasons =
        [
            "units that don't exist", "a unit with itself", "units that are already at max rank", "units that are not of the same rank",
            "a unit with different unit type", "units that are petrified",
        ];
        Assert.Equal(reasons.Select(reason => $"Error Simulation_System: Player tried to merge {reason}."), log.Lines);
    }

    [Fact]
    public void Free_slots_are_those_without_an_own_unit()
    {
        battle.AddUnit(Own, "archer", 1);
        battle.AddUnit(Bot, "archer", 0);

        var free = battle.Data.GetFreeUnitPositions(State, Own);

        Assert.Equal(battle.Board.GetUnitPositions(Own).Where((_, index) => index != 1), free);
        for (var slot = 0; slot < free.Count; slot++)
        {
            Assert.True(battle.Data.HasFreeUnitPosition(State, Own));
            battle.AddUnit(Own, "archer", slot);
        }

        Assert.False(battle.Data.HasFreeUnitPosition(State, Own));
    }

    [Fact]
    public void Slot_buff_applies_to_the_unit_in_the_slot()
    {
        battle.Board.Buffs[battle.Board.GetUnitPositions(Own)[2]] = new UnitSlotBuff { ModifierTag = ModifierTag.AttackSpeed, Value = 0.25f };

        Assert.Equal((Fix64)0.25f, battle.AddUnit(Own, "archer", 2).GetModifierValue(ModifierTag.AttackSpeed));
        Assert.False(battle.AddUnit(Own, "archer", 3).HasModifier(ModifierTag.AttackSpeed));
    }

    [Fact]
    public void Unit_data_contains_the_modified_values_after_the_next_tick()
    {
        var unit = battle.AddUnit(Own, "archer", 0);
        unit.AddModifier(new ValueModifier<Fix64>(0, EntityId.Invalid, ModifierTag.CriticalHitChance, Fix64.Half));
        unit.AddModifier(new ValueModifier<Fix64>(0, EntityId.Invalid, ModifierTag.AttackDamageAbsolute, 7));

        battle.TickEntities();

        Assert.Equal((Fix64.Half, 2, 1, 7), (
            unit.GetEntityData().CriticalHitChance,
            unit.GetEntityData().CriticalHitFactor,
            unit.RelativeAttackDamageModifier,
            unit.AbsoluteAttackDamageModifier));
    }

    [Fact]
    public void Effect_of_a_modifier_is_shown_while_the_modifier_lasts()
    {
        var monster = battle.AddMonster(Own);
        VisualEffect Effect(string id, VisualEffectSource source) =>
            new(id, false, VisualEffectPlacement.ChildObject, source, VisualEffectVisibilityType.AllPlayers, null);
        monster.AddVisualEffect(Effect("aura", VisualEffectSource.Generic));
        for (var i = 0; i < 2; i++)
            monster.AddModifier(new Modifier(0, EntityId.Invalid, ModifierTag.Stun, null, Effect("stars", VisualEffectSource.Modifier), false));

        battle.TickEntities();
        Assert.Equal(["aura", "stars"], monster.VisualEffects.Select(effect => effect.EffectId).Order());
        monster.RemoveModifier(ModifierTag.Stun);
        battle.TickEntities();
        Assert.Equal("aura", Assert.Single(monster.VisualEffects).EffectId);
    }

    [Theory]
    [InlineData(VisualEffectVisibilityType.AllPlayers, true, true)]
    [InlineData(VisualEffectVisibilityType.OwnPlayer, true, false)]
    [InlineData(VisualEffectVisibilityType.OtherPlayer, false, true)]
    public void Effects_are_shown_only_to_the_intended_players(VisualEffectVisibilityType visibility, bool toItsPlayer, bool toTheOther)
    {
        var effect = new VisualEffect("glow", false, default, default, Own, default, visibility, null);
        Assert.Equal((toItsPlayer, toTheOther), (effect.ShouldShowVisualEffect(Own), effect.ShouldShowVisualEffect(Bot)));
    }

    [Fact]
    public void Statistics_keep_the_latest_action_of_each_type()
    {
        SellUnitAction Sell(int unit) => new(Own, new EntityId(unit, Own), 0);
        PlayerAction[] commands = [Sell(1), new UseHeroAbilityAction(Own, 0), Sell(2)];
        foreach (var command in commands)
            battle.Frame.AddAction(command);

        Assert.Equal(commands[1..], State.BattleStats.GetStatsForPlayer(Own).GetLatestActionPerTypes());
    }

    [Fact]
    public void Copied_state_is_equal_and_independent()
    {
        var unit = battle.AddUnit(Own, "archer", 0);
        var monster = battle.AddMonster(Bot);
        unit.GetVariable<int>("hits")!.Value = 1;
        battle.GetPlayer(Own).AddActivePowerUp(new PlayerPowerUpInfo("haste", PlayerPowerUpType.PowerUp));
        battle.TickEntities();
        State.RemoveEntity(battle.AddUnit(Own, "mage", 1).EntityId, EntityType.Unit);
        var before = StateHash.Describe(State);

        var copy = State.Copy();
        Assert.Equal(before, StateHash.Describe(copy));

        copy.Units[0].GetVariable<int>("hits")!.Value = 2;
        copy.Monsters[0].AddModifier(new DamageValueModifier(0, unit.EntityId, ModifierTag.Damage, 5, false, DamageType.Regular));
        copy.Monsters[0].ApplyModifiers(battle.Frame);
        copy.GetPlayerEntity(Own)!.AddActivePowerUp(new PlayerPowerUpInfo("haste", PlayerPowerUpType.PowerUp));
        copy.BattleStats.GetStatsForPlayer(Own).AddMonsterKill("boss");
        copy.RemoveEntity(unit.EntityId, EntityType.Unit);
        Assert.Equal(before, StateHash.Describe(State));
        Assert.NotEqual(StateHash.Compute(State), StateHash.Compute(copy));
        Assert.Equal(100, monster.Health.Value);
    }

    [Fact]
    public void Changing_the_target_of_a_copied_projectile_does_not_affect_the_original()
    {
        battle.AddGraph("arrow", "1 Start; 2 SetTargetEntityId; 3 PlayerEntity; 1:0>2:0, 3:3>2:3");
        var archer = battle.AddUnit(Own, "archer", 0);
        State.AddEntity(EntityFactory.CreateProjectileEntity(
            battle.Data, State.CreateEntityId(Own), 0, "arrow", archer.GetEntityData(),
            AttackTargetType.PathPosition, targetEntity: null, targetPosition: 1, pathId: 0, speed: Fix64.Half));
        var before = StateHash.Describe(State);

        var copy = new SimulationFrame(0, State.Copy());
        copy.State.Projectiles[0].TickBehaviors(copy, battle.Data, battle.Random, battle.Balancing, battle.Board);

        Assert.NotEqual(before, StateHash.Describe(copy.State));
        Assert.Equal(before, StateHash.Describe(State));
    }

    UnitEntity Merge(UnitEntity end, string startUnitId) =>
        UnitUtils.MergeUnits(battle.Frame, Own, null, startUnitId, end, battle.Data, battle.Balancing, battle.Random, battle.Board);
}
