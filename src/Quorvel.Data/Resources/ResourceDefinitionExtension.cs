using Quorvel.Core;

namespace Quorvel.Data;

/// <summary>The localised texts of resources.</summary>
public static class ResourceDefinitionExtension
{
    /// <param name="amount">Selects the singular or plural.</param>
    public static string GetLocalizedName(this ResourceDefinition definition, long amount) =>
        LocalizationService.Instance.GetText("Features.Resources.Names." + definition.DefinitionId, unchecked((int)amount));

    public static string GetLocalizedDescription(this ResourceDefinition definition) =>
        LocalizationService.Instance.GetText("Features.Resources.Descriptions." + definition.DefinitionId);
}
