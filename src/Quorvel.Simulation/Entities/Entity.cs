using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>Base class of everything that acts in a battle: its data, the behaviours that drive it, and the components that hold its changing values.</summary>
public abstract class Entity : IEntity
{
    static readonly ReadOnlySet<VisualEffect> noVisualEffects = new(new HashSet<VisualEffect>());

    readonly EntityData entityData;

    // Not read-only, because it is a mutable struct.
    Components components;

    // In order of addition. An array, because entities have only one to three of these and rollback copies every entity.
    KeyValuePair<string, BehaviorList>[] behaviors = [];
    EffectSet? visualEffects;

    /// <summary>The most recently removed list of this tick, linked to the earlier ones. All are returned to their pools at the end of the tick.</summary>
    [Transient]
    BehaviorList? removedBehaviors;

    protected Entity(EntityData entityData)
    {
        this.entityData = entityData;
        components = new Components([]);
    }

    protected Entity(Entity source)
    {
        entityData = source.entityData.Copy();
        components = source.components.CopyComponents();
        visualEffects = source.visualEffects is { } effects ? new EffectSet(effects) : null;
        behaviors = new KeyValuePair<string, BehaviorList>[source.behaviors.Length];
        for (var i = 0; i < behaviors.Length; i++)
        {
            var (id, list) = source.behaviors[i];
            behaviors[i] = new KeyValuePair<string, BehaviorList>(id, list.CopyFor(source.entityData, entityData));
        }
    }

    public abstract EntityType EntityType { get; }

    public EntityId EntityId => entityData.EntityId;
    public PlayerId OwnerId => entityData.EntityId.PlayerId;
    public uint CreatedAt => entityData.CreatedAt;
    public string DefinitionId => entityData.DefinitionId;
    public bool ToBeDestroyed => entityData.ToBeDestroyed;

    public ReadOnlySet<VisualEffect> VisualEffects => visualEffects?.View ?? noVisualEffects;

    public bool DestroyBehaviorFinished
    {
        get
        {
            foreach (var (_, list) in behaviors)
            {
                if (!list.DestroyBehaviorFinished)
                    return false;
            }

            return true;
        }
    }

    /// <summary>Sets the initial components, which recompute in the given order.</summary>
    protected void BeginWith(params EntityComponent[] components) => this.components = new Components(components);

    public EntityData GetEntityData() => entityData;

    public abstract IEntity Copy();

    public IReadOnlyList<IReadOnlyEntityComponent> GetAllComponents() => components.GetAllComponents();
    public TComponent? GetComponent<TComponent>() where TComponent : EntityComponent => components.GetComponent<TComponent>();
    public EntityComponent? GetComponent(Type componentType) => components.GetComponent(componentType);
    public void AddComponent(EntityComponent component) => components.AddComponent(component);

    public bool HasModifier(ModifierTag tag, string? group = null) => components.HasModifier(tag, group);
    public Fix64 GetModifierValue(ModifierTag tag, string? group = null) => components.GetModifierValue(tag, group);
    public void AddModifier(Modifier modifier, bool forceAdd = false) => components.AddModifier(modifier, forceAdd);
    public void RemoveModifier(ModifierTag tag, string? group = null) => components.RemoveModifier(EntityId.Invalid, tag, group);

    public void RemoveModifier(EntityId sourceEntityId, ModifierTag tag, string? group = null) =>
        components.RemoveModifier(sourceEntityId, tag, group);

    public void AddImmunity(Modifier modifier) => components.AddImmunity(modifier);
    public void RemoveImmunity(ModifierTag tag, string? group = null) => components.RemoveImmunity(tag, group);

    public Variable<TValue>? GetVariable<TValue>(string name) => entityData.GetVariable<TValue>(name);
    public void DeleteVariable(string name) => entityData.DeleteVariable(name);

    public bool HasBehavior(string behaviorId) => IndexOfBehavior(behaviorId) >= 0;

    public void AddBehaviors(string behaviorId, BehaviorList behaviors)
    {
        var index = IndexOfBehavior(behaviorId);
        if (index >= 0)
            this.behaviors[index].Value.AddBehaviors(behaviors);
        else if (this.behaviors.Length == 0)
            this.behaviors = behaviors.AloneAs(behaviorId);
        else
            this.behaviors = [.. this.behaviors, new KeyValuePair<string, BehaviorList>(behaviorId, behaviors)];
    }

    public void RemoveBehavior(string behaviorId)
    {
        var index = IndexOfBehavior(behaviorId);
        if (index >= 0)
            RemoveBehaviorsAt(index);
    }

    public void RemoveBehavior(Behavior behavior)
    {
        for (var i = behaviors.Length - 1; i >= 0; i--)
        {
            var list = behaviors[i].Value;
            if (list.Count == 1 && list[0] == behavior)
                RemoveBehaviorsAt(i);
            else
                list.RemoveBehavior(behavior);
        }
    }

    public void SetBehaviorEntityData(EntityData entityData)
    {
        foreach (var (_, list) in behaviors)
            list.SetEntityData(entityData);
    }

    public void AddVisualEffect(VisualEffect visualEffect)
    {
        visualEffects ??= [];
        visualEffects.Add(visualEffect);
        visualEffects.Shown = -1;
    }

    public void MarkForDestroy()
    {
        entityData.ToBeDestroyed = true;
        foreach (var (_, list) in behaviors)
            list.InitDestroyBehaviors();
    }

    public virtual void Destroy(BattleStats battleStats)
    {
        // Only the behaviours are pooled: views may still hold a reference to the entity.
        foreach (var (_, list) in behaviors)
            list.Return();
        behaviors = [];
    }

    public void TickBehaviors(
        SimulationFrame frame,
        IBattleSimulationDataProvider battleDataProvider,
        IRandomProvider randomProvider,
        IBalancingDataProvider balancingDataProvider,
        IPositionProvider positionProvider)
    {
        Tick(behaviors);

        // The recursion captures every list before any behaviour runs, so additions and removals do not affect this pass.
        void Tick(ReadOnlySpan<KeyValuePair<string, BehaviorList>> lists)
        {
            if (lists is not [var (_, list), .. var later])
                return;

            var present = list.Present;
            Tick(later);
            for (var i = present.Length - 1; i >= 0; i--)
            {
                if (CanTick(present[i]))
                    present[i].Tick(this, frame, battleDataProvider, randomProvider, balancingDataProvider, positionProvider);
            }
        }
    }

    public void PreApplyModifiers()
    {
        for (var i = 0; i < components.Count; i++)
            components[i].PreApplyModifiers();
    }

    public virtual void ApplyModifiers(SimulationFrame frame)
    {
        var effects = 0;
        for (var i = 0; i < components.Count; i++)
        {
            components[i].ApplyModifiers(frame);
            effects += components[i].EffectChanges;
        }

        if (effects != (visualEffects?.Shown ?? 0))
            ShowEffects(effects);
    }

    public virtual void OnFrameComplete()
    {
        for (var i = 0; i < components.Count; i++)
            components[i].OnFrameComplete();
        while (removedBehaviors is { } list)
        {
            (removedBehaviors, list.RemovedBefore) = (list.RemovedBefore, null);
            list.Return();
        }
    }

    protected void UpdateUnitEntityData(UnitEntityData unitEntityData)
    {
        foreach (var (_, list) in behaviors)
            list.UpdateUnitEntityData(unitEntityData);
    }

    /// <summary>Stun and petrify suspend an entity's own behaviours except passive ones. Behaviours that other entities added keep running.</summary>
    bool CanTick(Behavior behavior) =>
        behavior.IsPassive
        || ToBeDestroyed
        || (behavior.EntityData is { } data && data.EntityId != EntityId)
        || !(HasModifier(ModifierTag.Stun) || HasModifier(ModifierTag.Petrify));

    void ShowEffects(int effects)
    {
        visualEffects ??= [];
        visualEffects.RemoveWhere(static effect => effect.Source == VisualEffectSource.Modifier);
        for (var i = 0; i < components.Count; i++)
            components[i].AddModifierVisualEffects(visualEffects);
        visualEffects.Shown = effects;
    }

    void RemoveBehaviorsAt(int index)
    {
        var list = behaviors[index].Value;
        (removedBehaviors, list.RemovedBefore) = (list, removedBehaviors);
        behaviors = [.. behaviors.AsSpan(0, index), .. behaviors.AsSpan(index + 1)];
    }

    int IndexOfBehavior(string behaviorId)
    {
        for (var i = 0; i < behaviors.Length; i++)
        {
            if (behaviors[i].Key == behaviorId)
                return i;
        }

        return -1;
    }
}

/// <summary>An entity with data of a specific type.</summary>
public abstract class Entity<T> : Entity where T : EntityData
{
    protected Entity(T entityData) : base(entityData) => Data = entityData;

    protected Entity(Entity<T> source) : base(source) => Data = (T)base.GetEntityData();

    /// <summary>The same object as the base class holds, stored with its type to avoid a cast in every tick.</summary>
    [Transient]
    protected T Data { get; }

    public new T GetEntityData() => Data;
}

/// <summary>The visual effects of an entity and their bookkeeping. Separate from <see cref="Entity"/>, because projectiles have none.</summary>
sealed class EffectSet : HashSet<VisualEffect>
{
    public EffectSet() => View = new ReadOnlySet<VisualEffect>(this);

    public EffectSet(EffectSet source) : base(source)
    {
        View = new ReadOnlySet<VisualEffect>(this);
        Shown = source.Shown;
    }

    public ReadOnlySet<VisualEffect> View { get; }

    /// <summary>The sum of all <see cref="EntityComponent.EffectChanges"/> when the components' effects were last copied here.</summary>
    public int Shown { get; set; }
}
