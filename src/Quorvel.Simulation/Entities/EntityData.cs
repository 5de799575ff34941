using System.Diagnostics.CodeAnalysis;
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
    protected EntityData(EntityData source) => Take(source);

    /// <summary>Names the owner, too.</summary>
    public EntityId EntityId { get; private set; }

    public uint CreatedAt { get; private set; }

    /// <summary>The unit, monster, hero, projectile or path effect of game design that the entity stands for.</summary>
    public string DefinitionId { get; private set; }

    /// <summary>The entity has left the battle and only plays its last behaviours.</summary>
    public bool ToBeDestroyed { get; set; }

    public Variable<T>? GetVariable<T>(string name) => (entityVariables ??= new VariableTable()).GetVariable<T>(name);

    public void DeleteVariable(string name) => entityVariables?.DeleteVariable(name);

    public virtual EntityData Copy() => new(this);

    /// <summary>A copy in the place of a record that nobody needs any more, when that one is of the same kind.</summary>
    internal virtual EntityData CopyOver(EntityData? old) => Copy();

    [MemberNotNull(nameof(DefinitionId))]
    protected void Take(EntityData source)
    {
        EntityId = source.EntityId;
        CreatedAt = source.CreatedAt;
        DefinitionId = source.DefinitionId;
        ToBeDestroyed = source.ToBeDestroyed;
        entityVariables = source.entityVariables?.Copy();
    }
}
