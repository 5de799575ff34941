using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>What an entity is, apart from its changing values: the record its behaviours act with.</summary>
public class EntityData : IVariableProvider, ICopyable<EntityData>
{
    // Made with the first variable: most entities never hold one.
    VariableTable? entityVariables;

    public EntityData(EntityId entityId, uint createdAt, string definitionId, bool toBeDestroyed)
    {
        EntityId = entityId;
        CreatedAt = createdAt;
        DefinitionId = definitionId;
        ToBeDestroyed = toBeDestroyed;
    }

    /// <summary>Copies everything, the variables included.</summary>
    protected EntityData(EntityData source) : this(source.EntityId, source.CreatedAt, source.DefinitionId, source.ToBeDestroyed) =>
        entityVariables = source.entityVariables?.Copy();

    /// <summary>Names the owner, too.</summary>
    public EntityId EntityId { get; }

    public uint CreatedAt { get; }

    /// <summary>The unit, monster, hero, projectile or path effect of game design that the entity stands for.</summary>
    public string DefinitionId { get; }

    /// <summary>The entity has left the battle and only plays its last behaviours.</summary>
    public bool ToBeDestroyed { get; set; }

    public Variable<T>? GetVariable<T>(string name) => (entityVariables ??= new VariableTable()).GetVariable<T>(name);

    public void DeleteVariable(string name) => entityVariables?.DeleteVariable(name);

    public virtual EntityData Copy() => new(this);
}
