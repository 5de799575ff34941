using Quorvel.Core;

namespace Quorvel.Records;

/// <summary>Converts named numbers. If a name occurs twice in a list, it throws, as this is an error in the game data.</summary>
static class SharedDefinitionConverterService
{
    public static Dictionary<string, Fix64> ConvertGameDesignVariableAsFix64(this List<GameDesignVariableDefinitionDto> variables) =>
        variables.ToDictionary(variable => variable.Name!, variable => (Fix64)variable.Value);

    public static Dictionary<string, float> ConvertGameDesignVariableAsFloat(this List<GameDesignVariableDefinitionDto> variables) =>
        variables.ToDictionary(variable => variable.Name!, variable => variable.Value);
}
