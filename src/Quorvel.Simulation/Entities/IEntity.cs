using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>An entity as views, the bot and the graphs read it.</summary>
public interface IReadOnlyEntity
{
    EntityId EntityId { get; }
    PlayerId OwnerId { get; }
    uint CreatedAt { get; }
    string DefinitionId { get; }
    EntityType EntityType { get; }

    IReadOnlyList<IReadOnlyEntityComponent> GetAllComponents();

    /// <summary>An empty group asks for every group.</summary>
    bool HasModifier(ModifierTag tag, string? group = null);

    /// <summary>The sum of the matching modifiers over all components.</summary>
    Fix64 GetModifierValue(ModifierTag tag, string? group = null);

    ReadOnlySet<VisualEffect> VisualEffects { get; }
    bool HasBehavior(string behaviorId);
    EntityData GetEntityData();
}

/// <summary>An entity as the systems and behaviour nodes change it.</summary>
public interface IEntity : IReadOnlyEntity, IVariableProvider, ICopyable<IEntity>
{
    /// <summary>The entity has left the battle and only plays its last behaviours.</summary>
    bool ToBeDestroyed { get; }

    bool DestroyBehaviorFinished { get; }

    /// <summary>Runs the entity's behaviours once, from the last to the first.</summary>
    void TickBehaviors(
        SimulationFrame frame,
        IBattleSimulationDataProvider battleDataProvider,
        IRandomProvider randomProvider,
        IBalancingDataProvider balancingDataProvider,
        IPositionProvider positionProvider);

    void PreApplyModifiers();

    /// <summary>Brings every value up to date with the modifiers.</summary>
    void ApplyModifiers(SimulationFrame frame);

    T? GetComponent<T>() where T : EntityComponent;
    EntityComponent? GetComponent(Type componentType);
    void AddComponent(EntityComponent component);

    /// <summary>Does nothing when the entity is immune to the modifier's tag, unless it is forced.</summary>
    void AddModifier(Modifier modifier, bool forceAdd = false);

    void RemoveModifier(ModifierTag tag, string? group = null);
    void RemoveModifier(EntityId sourceEntityId, ModifierTag tag, string? group = null);
    void AddImmunity(Modifier modifier);
    void RemoveImmunity(ModifierTag tag, string? group = null);

    /// <summary>Adds to the behaviours that are there under the id.</summary>
    void AddBehaviors(string behaviorId, BehaviorList behaviors);

    void RemoveBehavior(string behaviorId);
    void RemoveBehavior(Behavior behavior);
    void SetBehaviorEntityData(EntityData entityData);
    void AddVisualEffect(VisualEffect visualEffect);

    /// <summary>Starts the entity's last behaviours.</summary>
    void MarkForDestroy();

    /// <summary>The very end, when the state drops the entity.</summary>
    void Destroy(BattleStats battleStats);

    void OnFrameComplete();
}
