using Quorvel.Core;

namespace Quorvel.Data;

/// <summary>A group of balancing values that features read by name.</summary>
public sealed class GlobalConstantsDefinition(string definitionId) : GameDesignDefinition(definitionId)
{
    Property[] properties = [];

    public void Update(IReadOnlyList<Property> properties) => this.properties = [.. properties];

    /// <summary>The first value of that name. If there is none, logs an error and returns 0.</summary>
    public float GetValue(string propertyName)
    {
        foreach (var property in properties)
        {
            if (property.PropertyName == propertyName)
                return property.Value;
        }

        CoreLogger.Error(
            LoggerGame.Game_Definitions,
            $"No value for property {propertyName} in global constants definition {DefinitionId}");
        return 0;
    }
}

public sealed record Property(string PropertyName, float Value);
