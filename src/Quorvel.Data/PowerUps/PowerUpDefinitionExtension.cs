using Quorvel.Core;

namespace Quorvel.Data;

/// <summary>The localised texts of power-ups.</summary>
public static class PowerUpDefinitionExtension
{
    public static string GetLocalizedName(this PowerUpDefinition definition) =>
        LocalizationService.Instance.GetText("Features.Battle.PowerUps.Names." + definition.DefinitionId);

    public static string GetLocalizedDescription(this PowerUpDefinition definition, int level) => definition
        .GetPowerUpLevel(level)
        .InsertVariables(LocalizationService.Instance.GetText("Features.Battle.PowerUps.Descriptions." + definition.DefinitionId));
}
