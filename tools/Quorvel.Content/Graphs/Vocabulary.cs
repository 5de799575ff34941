using Quorvel.Simulation;

namespace Quorvel.Content;

/// <summary>The vocabulary for writing graphs. Each word is a node with its usual links.</summary>
static class Vocabulary
{
    // Entities.

    public static Value Self => Value.Of(new SelfEntityDefinition(), PortId.Entity);
    public static Value OwnPlayer => Player(PlayerType.Own)[PortId.Entity];
    public static Value OwnPlayerId => Player(PlayerType.Own)[PortId.EntityId];

    /// <summary>None in a battle without a rival.</summary>
    public static Value Rival => Player(PlayerType.Other)[PortId.Entity];

    /// <summary>The monster that a projectile is flying to; none if it is gone.</summary>
    public static Value ProjectileTarget => Value.Of(
        new GetEntityDefinition { EntityType = EntityType.Monster },
        PortId.Entity,
        (PortId.EntityId, Value.Of(new EntityDataDefinition { Source = EntityDataSource.Entity }, PortId.TargetEntityId)));

    /// <summary>The target of the unit that the graph acts for.</summary>
    public static Value AimedTarget => Value.Of(
        new GetEntityDefinition { EntityType = EntityType.Monster, EntitySource = EntitySource.EntityDataTargetId }, PortId.Entity);

    public static Value OwnMonsters(params Value[] filters) => Targets(PlayerType.Own, EntityType.Monster, false, filters);
    public static Value MonstersInRange(params Value[] filters) => Targets(PlayerType.Own, EntityType.Monster, true, filters);
    public static Value OwnUnits(params Value[] filters) => Targets(PlayerType.Own, EntityType.Unit, false, filters);
    public static Value RivalUnits(params Value[] filters) => Targets(PlayerType.Other, EntityType.Unit, false, filters);

    // Filters, applied in the order of the list.

    public static Value First => Value.Of(new PathPositionFilterDefinition { PositionOption = PositionOption.First }, PortId.Filters);
    public static Value Last => Value.Of(new PathPositionFilterDefinition { PositionOption = PositionOption.Last }, PortId.Filters);
    public static Value Healthiest => Value.Of(new HealthFilterDefinition { Extremity = Extremity.Max }, PortId.Filters);
    public static Value HighestRank => Value.Of(new MergeRankFilterDefinition { Extremity = Extremity.Max }, PortId.Filters);
    public static Value LowestRank => Value.Of(new MergeRankFilterDefinition { Extremity = Extremity.Min }, PortId.Filters);
    public static Value Neighbors => Value.Of(new UnitNeighborFilterDefinition { Directions = NeighborDirections.All }, PortId.Filters);
    public static Value Bosses =>
        Value.Of(new MonsterCategoryFilterDefinition { MonsterCategory = Data.MonsterCategory.Boss }, PortId.Filters);

    public static Value Drawn(Value amount) => Value.Of(new RandomFilterDefinition(), PortId.Filters, (PortId.Amount, amount));
    public static Value Except(Value entity) =>
        Value.Of(new ExcludeEntityFilterDefinition(), PortId.Filters, (PortId.ExcludeEntity, entity));

    public static Value Within(Value radius, Value center) =>
        Value.Of(new RangeFilterDefinition(), PortId.Filters, (PortId.Entity, center), (PortId.Value, radius));

    public static Value Without(ModifierTag tag, string? group = null) => Value.Of(
        new ModifierFilterDefinition { FilterType = FilterType.NoneOf, ModifierTag = tag }, PortId.Filters, (PortId.Group, Optional(group)));

    /// <summary>Excludes entities with a stronger effect of the group, as a weaker one would replace it.</summary>
    public static Value NoStronger(ModifierTag tag, string group, Value value) => Value.Of(
        new ModifierFilterDefinition
        {
            FilterType = FilterType.AllOf, ModifierTag = tag, FilterByValue = true, ComparisonType = ComparisonType.EqualOrLess,
        },
        PortId.Filters,
        (PortId.Group, group),
        (PortId.Value, value));

    public static Value WithoutBehavior(string id) =>
        Value.Of(new BehaviorFilterDefinition { FilterType = FilterType.NoneOf }, PortId.Filters, (PortId.BehaviorId, id));

    // Numbers.

    /// <summary>A number of the unit or monster that the graph acts for.</summary>
    public static Value Stat(string name) =>
        Value.Of(new BalancingValueDefinition { Source = Target.Self, ValueName = name }, PortId.Value);

    public static Value PowerUpValue(string id, string name) => GameDesign(GameDesignDefinitionType.PowerUp, name, id);
    public static Value SpellValue(string id, string name) => GameDesign(GameDesignDefinitionType.Spell, name, id);
    public static Value WaveValue(string name) => GameDesign(GameDesignDefinitionType.Waves, name);
    public static Value FrenzyValue(string name) => GameDesign(GameDesignDefinitionType.FrenzyMode, name);

    /// <summary>The health of the wave's monsters, with a minimum for monsters sent before the first wave, when there is none.</summary>
    public static Value WaveHealth =>
        Clamp(Value.Of(new GetMonsterBaseHealthDefinition(), PortId.Health), 50, 1_000_000, Simulation.ValueType.Integer);

    /// <summary>The damage of a hit, including everything that strengthens the unit that the graph acts for.</summary>
    public static Value AttackDamage(string stat = "damage") => Value.Of(
        new GetAttackDamageDefinition { Source = Target.Other, VariableName = stat },
        PortId.Value,
        (PortId.EntityData, Value.Of(new EntityDataDefinition(), PortId.EntityData)));

    public static Value OwnHealth => Value.Of(new GetHealthDefinition(), PortId.Value);
    public static Value OwnPosition => Value.Of(new GetRelativePositionDefinition(), PortId.Position);

    public static Value ModifierOf(Value? entity, ModifierTag tag, string group) => Value.Of(
        new GetModifierDefinition { Target = entity is null ? Target.Self : Target.Other, ModifierTag = tag },
        PortId.Value,
        (PortId.Entity, entity),
        (PortId.Group, group));

    public static Value Clamp(Value value, Value min, Value max, Simulation.ValueType type = Simulation.ValueType.Fix64) => Value.Of(
        new ClampValueDefinition { Type = type }, PortId.Result, (PortId.Value, value), (PortId.Min, min), (PortId.Max, max));

    public static Value Choose(Value condition, Value ifTrue, Value ifFalse) => Value.Of(
        new ValueChoiceDefinition(), PortId.Value, (PortId.Bool, condition), (PortId.ValueTrue, ifTrue), (PortId.ValueFalse, ifFalse));

    // Variables. Through those of a player, power-ups affect graphs that run elsewhere.

    public static Value Read(
        string name, VariableSource source = VariableSource.Behavior, Simulation.ValueType type = Simulation.ValueType.Fix64) =>
        Value.Of(new ReadVariableDefinition { Type = type, Source = source }, PortId.VariableValue, (PortId.VariableName, name));

    public static Step Store(
        string name, Value value, VariableSource source = VariableSource.Behavior, Simulation.ValueType type = Simulation.ValueType.Fix64) =>
        new Step(new SetVariableDefinition { Type = type, Source = source }).With(PortId.VariableName, name).With(PortId.VariableValue, value);

    // Conditions.

    public static Value IsPvE => Value.Of(new IsPvEDefinition(), PortId.Bool);
    public static Value IsRivalBossAlive => Value.Of(new IsBossAliveDefinition { Player = Target.Other }, PortId.Bool);
    public static Value IsBossPhase => Value.Of(new IsBossPhaseDefinition(), PortId.Bool);

    public static Value AtLeast(Value a, Value b) => Compare(a, ComparisonType.EqualOrGreater, b);
    public static Value MoreThan(Value a, Value b) => Compare(a, ComparisonType.Greater, b);
    public static Value IsBigTarget(Value monster) => Value.Of(new IsBigTargetDefinition(), PortId.Bool, (PortId.Entity, monster));

    public static Value HasModifier(Value entity, ModifierTag tag) =>
        Value.Of(new HasModifierDefinition { ModifierTag = tag }, PortId.Bool, (PortId.Entity, entity));

    public static Value HasBehavior(Value entity, string id) =>
        Value.Of(new HasBehaviorDefinition(), PortId.Bool, (PortId.Entity, entity), (PortId.BehaviorId, id));

    /// <summary>True with this probability. The result is the same for all uses by one entity in the same tick.</summary>
    public static Value ByChance(Value chance) => Compare(
        Value.Of(new RandomDefinition { ValueType = Simulation.ValueType.Integer }, PortId.Value, (PortId.Min, 0), (PortId.Max, 100)),
        ComparisonType.Less,
        chance * 100f,
        Simulation.ValueType.Integer);

    public static Step If(Value condition) => new Step(new IfConditionDefinition()).With(PortId.Bool, condition);
    public static Step IfThere(Value entity) => new Step(new DoesEntityExistDefinition()).With(PortId.Entity, entity);

    // Time and events.

    public static Step Wait(Value seconds) => new Step(new DelayDefinition { DelayType = DelayType.Seconds }).With(PortId.Delay, seconds);
    public static Step WaitTicks(int ticks) => new Step(new DelayDefinition { DelayType = DelayType.Ticks }).With(PortId.Delay, ticks);
    public static Step WhenTargetReached => new(new OnTargetReachedDefinition());
    public static Step WhenDead => new(new IsDeadDefinition());
    public static Step WhenDamaged => new(new OnDamageTakenDefinition());
    public static Step WhenBossPhaseChanges => new(new OnBossPhaseChangedDefinition());
    public static Step WhenNextWaveStarts => new(new OnNextWaveStartedDefinition());
    public static Step WhenLevelChanges(string powerUpId) => new(new OnPowerUpLevelChangedDefinition { PowerUpDefinitionId = powerUpId });

    // Actions. A target is an entity or a list of entities.

    public static Step Damage(Value amount, Value target, DamageType type = DamageType.Regular) =>
        new Step(new ApplyDamageDefinition { DamageType = type }).With(PortId.Damage, amount).On(target);

    /// <summary>Adds a modifier to the graph's own entity, or to the target. With a group, it replaces those of the same tag and group.</summary>
    /// <param name="group">Identifies the modifier when it is to be removed.</param>
    /// <param name="effect">Shown as long as the modifier lasts.</param>
    public static Step Modify(
        ModifierTag tag, Value? value, Value? target = null, string? group = null, string? effect = null, bool force = false) => new Step(
            new AddModifierDefinition
            {
                Target = target is null ? Target.Self : Target.Other,
                ModifierTag = tag,
                ReplaceExisting = group is not null,
                ForceAdd = force,
            })
            .With(PortId.Value, value).With(PortId.Group, Optional(group)).With(PortId.OptionalEffect, Optional(effect)).On(target);

    /// <summary>Adds another modifier to the graph's own entity. When equal units merge, all of them are kept.</summary>
    public static Step Gather(ModifierTag tag, Value value, string group) =>
        new Step(new AddModifierDefinition { Target = Target.Self, ModifierTag = tag, KeepOnMerge = true })
            .With(PortId.Value, value).With(PortId.Group, group);

    public static Step Unmodify(ModifierTag tag, string group, Value? target = null) =>
        new Step(new RemoveModifierDefinition { ModifierTag = tag }).With(PortId.Group, group).On(target);

    public static Step MakeImmune(ModifierTag tag) => new(new AddImmunityDefinition { ModifierTag = tag });

    /// <summary>Runs another graph on the target, on behalf of the unit or monster that this graph acts for.</summary>
    public static Step Run(string id, Value target, AddBehaviourCondition condition = AddBehaviourCondition.ReplaceExisting) =>
        new Step(new AddBehaviorDefinition { Source = Target.Self, AddBehaviourCondition = condition }).With(PortId.BehaviorId, id).On(target);

    /// <summary>Runs another graph on behalf of no entity: for graphs that belong to a player, and for effects with numbers of their own.</summary>
    public static Step RunForNobody(string id, Value target) =>
        new Step(new AddBehaviorDefinition { Source = Target.GameDesign, AddBehaviourCondition = AddBehaviourCondition.ReplaceExisting })
            .With(PortId.BehaviorId, id).On(target);

    public static Step GiveMana(Value amount) => Modify(ModifierTag.Mana, amount, OwnPlayer);

    public static Step Shoot(string projectileId, Value speed, Value targets) => new Step(new SpawnProjectileDefinition())
        .With(PortId.Projectile, Value.Of(
            new CreateProjectileDefinition(), PortId.Projectile, (PortId.BehaviorId, projectileId), (PortId.Speed, speed)))
        .On(targets);

    /// <summary>Places something on the path at an entity's position.</summary>
    public static Step LayAt(string effectId, Value entity, float behind = 0)
    {
        var place = new Node(new GetRelativePositionDefinition());
        place.Inputs.Add((PortId.Entity, entity));
        return new Step(new SpawnPathEffectDefinition { DefinitionId = effectId })
            .With(PortId.Position, behind == 0 ? place[PortId.Position] : place[PortId.Position] - behind)
            .With(PortId.PathId, place[PortId.PathId]);
    }

    /// <summary>Spawns a helper at the monster's own position. It gives mana when killed, but doesn't move on to the rival.</summary>
    public static Step Hatch(string monsterId, Value health) => Send(monsterId, null, health)
        .With(PortId.UseHitPointFactor, false)
        .With(PortId.Position, OwnPosition)
        .With(PortId.PathId, Value.Of(new GetRelativePositionDefinition(), PortId.PathId));

    /// <summary>Spawns a monster at the start of a player's path; without a receiver, at that of the own player.</summary>
    public static Step Send(string monsterId, Value? receiver, Value health) =>
        new Step(new RegisterMonsterForSpawnDefinition { InstantSpawn = true })
            .With(PortId.PlayerEntity, receiver)
            .With(PortId.MonsterDefinitionId, monsterId)
            .With(PortId.Health, health)
            .With(PortId.RespawnOnEnemy, false);

    public static Step MoveTo(Value position, Value? target = null) =>
        new Step(new SetPathPositionDefinition { Target = target is null ? Target.Self : Target.Other })
            .With(PortId.Value, position).With(PortId.TargetEntity, target);

    public static Step RaiseRank(Value units) => new Step(new MergeRankDefinition()).With(PortId.IsUpgrade, true).On(units);
    public static Step Shuffle(Value units) => new Step(new ShuffleUnitsDefinition()).With(PortId.UnitList, units);
    public static Step ForEach(Value entities) => new Step(new ForEachEntityDefinition()).On(entities);

    /// <summary>Removes the graph's own entity from the battle.</summary>
    public static Step Leave => new(new DestroyDefinition());

    /// <summary>Ends only this graph.</summary>
    public static Step End => new(new RemoveBehaviorDefinition());

    // Visual effects.

    public static Step Show(string effectId, Value target, Value? parameter = null) =>
        new Step(new VisualEffectDefinition { VisualEffectId = effectId }).With(PortId.Parameters, parameter).On(target);

    /// <summary>Shows an effect where the target is, even if the target is gone a moment later.</summary>
    public static Step ShowAt(string effectId, Value target) => new Step(
        new VisualEffectDefinition { VisualEffectId = effectId, Placement = VisualEffectPlacement.FixedPosition }).On(target);

    /// <summary>Shows an effect for as long as the target exists.</summary>
    public static Step Wear(string effectId, Value target) =>
        new Step(new VisualEffectDefinition { VisualEffectId = effectId, IsOneShot = false }).On(target);

    public static Step Animate(int animation, EntityType type) =>
        new(new TriggerAnimationDefinition { Animation = animation, EntityType = type });

    static Step On(this Step step, Value? target) => step.With(target?.Port == PortId.Entities ? PortId.Entities : PortId.Entity, target);

    static Value? Optional(string? text) => text is null ? default(Value?) : (Value)text;

    static Node Player(PlayerType type) => new(new PlayerEntityDefinition { PlayerType = type });

    static Value GameDesign(GameDesignDefinitionType type, string name, string id = "") => Value.Of(
        new BalancingValueDefinition { Source = Target.GameDesign, GameDesignDefinitionType = type, ValueName = name, DefinitionIdName = id },
        PortId.Value);

    static Value Compare(Value a, ComparisonType comparison, Value b, Simulation.ValueType type = Simulation.ValueType.Fix64) => Value.Of(
        new CompareValuesDefinition { ComparisonType = comparison, Type = type }, PortId.Bool, (PortId.ValueA, a), (PortId.ValueB, b));

    static Value Targets(PlayerType player, EntityType type, bool inRange, Value[] filters)
    {
        Value? last = null;
        foreach (var filter in filters)
        {
            if (last is { } previous)
                filter.Node.Inputs.Add((PortId.Filters, previous));
            last = filter;
        }

        return Value.Of(
            new GetTargetsDefinition { PlayerType = player, EntityType = type, RangeFilter = inRange }, PortId.Entities, (PortId.Filters, last));
    }
}
