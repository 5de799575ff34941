using Quorvel.Core;

namespace Quorvel.Data;

/// <summary>A definition with named numbers, which are read by behaviours and shown in its description.</summary>
public abstract class GameDesignDefinitionWithVariables(string definitionId) : GameDesignDefinition(definitionId)
{
    Dictionary<string, Fix64>? variables;

    /// <summary>The named numbers. Throws if the definition's own record is missing, which is an error in the game data.</summary>
    public IReadOnlyDictionary<string, Fix64> Variables => RequireVariables();

    public bool TryGetVariable(string variableName, out Fix64 value) => RequireVariables().TryGetValue(variableName, out value);

    /// <summary>Replaces "{name}" with the integer part of a variable, and "{name}%" with its integer percentage.</summary>
    public string InsertVariables(string locaString) => VariableText.Insert(locaString, RequireVariables());

    protected void SetVariables(Dictionary<string, Fix64> updatedVariables) => variables = updatedVariables;

    Dictionary<string, Fix64> RequireVariables() =>
        variables ?? throw new InvalidOperationException($"{this} is referenced by other game data but has no record of its own.");
}
