using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>Read access to an entity, for views, the bot and behaviour graphs.</summary>
public interface IReadOnlyEntity
{
    EntityId EntityId { get; }
    PlayerId OwnerId { get; }
    uint CreatedAt { get; }
    string DefinitionId { get; }
    EntityType EntityType { get; }

    IReadOnlyList<IReadOnlyEntityComponent> GetAllComponents();

    /// <summary>A null or empty group matches every group.</summary>
    bool HasModifier(ModifierTag tag, string? group = null);

    /// <summary>The sum of the matching modifiers over all components.</summary>
    Fix64 GetModifierValue(ModifierTag tag, string? group = null);

    ReadOnlySet<VisualEffect> VisualEffects { get; }
    bool HasBehavior(string behaviorId);
    EntityData GetEntityData();
}

/// <summary>Write access to an entity, for systems and behaviour nodes.</summary>
public interface IEntity : IReadOnlyEntity, IVariableProvider, ICopyable<IEntity>
{
    /// <summary>Whether the entity has left the battle and only runs its destroy behaviours.</summary>
    bool ToBeDestroyed { get; }

    bool DestroyBehaviorFinished { get; }

    /// <summary>Runs each of the entity's behaviours once, starting with the latest.</summary>
    void TickBehaviors(
        SimulationFrame frame,
        IBattleSimulationDataProvider battleDataProvider,
        IRandomProvider randomProvider,
        IBalancingDataProvider balancingDataProvider,
        IPositionProvider positionProvider);

    void PreApplyModifiers();

    /// <summary>Recomputes every value from its modifiers.</summary>
    void ApplyModifiers(SimulationFrame frame);

    T? GetComponent<T>() where T : EntityComponent;
    EntityComponent? GetComponent(Type componentType);
    void AddComponent(EntityComponent component);

    /// <summary>Does nothing if the entity is immune to the modifier's tag, unless <paramref name="forceAdd"/> is set.</summary>
    void AddModifier(Modifier modifier, bool forceAdd = false);

    void RemoveModifier(ModifierTag tag, string? group = null);
    void RemoveModifier(EntityId sourceEntityId, ModifierTag tag, string? group = null);
    void AddImmunity(Modifier modifier);
    void RemoveImmunity(ModifierTag tag, string? group = null);

    /// <summary>Adds the behaviours to those already present under the id.</summary>
    void AddBehaviors(string behaviorId, BehaviorList behaviors);

    void RemoveBehavior(string behaviorId);
    void RemoveBehavior(Behavior behavior);
    void SetBehaviorEntityData(EntityData entityData);
    void AddVisualEffect(VisualEffect visualEffect);

    /// <summary>Starts the entity's destroy behaviours.</summary>
    void MarkForDestroy();

    /// <summary>Called when the state drops the entity after its destroy behaviours.</summary>
    void Destroy(BattleStats battleStats);

    void OnFrameComplete();
}
