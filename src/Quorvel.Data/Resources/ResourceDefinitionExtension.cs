using Quorvel.Core;

namespace Quorvel.Data;

/// <summary>What a resource is called on the screen.</summary>
public static class ResourceDefinitionExtension
{
    /// <param name="amount">Chooses between one and many.</param>
    public static string GetLocalizedName(this ResourceDefinition definition, long amount) =>
        LocalizationService.Instance.GetText("Features.Resources.Names." + definition.DefinitionId, unchecked((int)amount));

    public static string GetLocalizedDescription(this ResourceDefinition definition) =>
        LocalizationService.Instance.GetText("Features.Resources.Descriptions." + definition.DefinitionId);
}
