using Quorvel.Core;

namespace Quorvel.Records;

/// <summary>Named numbers as definitions hold them. A name that comes twice in one list is a fault of the game data and throws.</summary>
static class SharedDefinitionConverterService
{
    public static Dictionary<string, Fix64> ConvertGameDesignVariableAsFix64(this List<GameDesignVariableDefinitionDto> variables) =>
        variables.ToDictionary(variable => variable.Name!, variable => (Fix64)variable.Value);

    public static Dictionary<string, float> ConvertGameDesignVariableAsFloat(this List<GameDesignVariableDefinitionDto> variables) =>
        variables.ToDictionary(variable => variable.Name!, variable => variable.Value);
}
