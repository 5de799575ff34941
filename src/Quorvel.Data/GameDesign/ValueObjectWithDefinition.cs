namespace Quorvel.Data;

/// <summary>The player's state of something that the game design defines.</summary>
public abstract class ValueObjectWithDefinition<T>(T definition) where T : GameDesignDefinition
{
    public T Definition { get; } = definition;

    public string DefinitionId => Definition.DefinitionId;
}
