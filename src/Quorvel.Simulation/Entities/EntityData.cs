using System.Diagnostics.CodeAnalysis;
using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>An entity's identity and the data that its behaviours act with. Values that modifiers change are in its components.</summary>
public class EntityData : IVariableProvider, ICopyable<EntityData>
{
    // Created lazily, because most entities have no variables.
    VariableTable? entityVariables;

    public EntityData(EntityId entityId, uint createdAt, string definitionId, bool toBeDestroyed)
    {
        EntityId = entityId;
        CreatedAt = createdAt;
        DefinitionId = definitionId;
        ToBeDestroyed = toBeDestroyed;
    }

    protected EntityData(EntityData source) => Take(source);

    /// <summary>Also identifies the owner.</summary>
    public EntityId EntityId { get; private set; }

    public uint CreatedAt { get; private set; }

    /// <summary>The definition of the unit, monster, hero, projectile or path effect.</summary>
    public string DefinitionId { get; private set; }

    /// <summary>Whether the entity has left the battle and only runs its destroy behaviours.</summary>
    public bool ToBeDestroyed { get; set; }

    public Variable<T>? GetVariable<T>(string name) => (entityVariables ??= new VariableTable()).GetVariable<T>(name);

    public void DeleteVariable(string name) => entityVariables?.DeleteVariable(name);

    public virtual EntityData Copy() => new(this);

    /// <summary>Copies this data. If possible, reuses <paramref name="old"/>, which is no longer needed.</summary>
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
