using Quorvel.Core;

namespace Quorvel.Data;

/// <summary>A definition with named numbers that behaviours read and that its description shows.</summary>
public abstract class GameDesignDefinitionWithVariables(string definitionId) : GameDesignDefinition(definitionId)
{
    Dictionary<string, Fix64>? variables;

    /// <summary>The named numbers. Asking before the definition's own record arrived is a fault of the game data.</summary>
    public IReadOnlyDictionary<string, Fix64> Variables => RequireVariables();

    public bool TryGetVariable(string variableName, out Fix64 value) => RequireVariables().TryGetValue(variableName, out value);

    /// <summary>Fills "{name}" with the whole part of a variable and "{name}%" with its whole percentage.</summary>
    public string InsertVariables(string locaString) => VariableText.Insert(locaString, RequireVariables());

    protected void SetVariables(Dictionary<string, Fix64> updatedVariables) => variables = updatedVariables;

    Dictionary<string, Fix64> RequireVariables() =>
        variables ?? throw new InvalidOperationException($"{this} is named by other game data but has no record of its own.");
}
