using Quorvel.Core;

namespace Quorvel.Data;

/// <summary>The localised texts of spells.</summary>
public static class SpellDefinitionExtensions
{
    public static string GetLocalizedName(this SpellDefinition definition) =>
        LocalizationService.Instance.GetText("Features.Spells.Names." + definition.DefinitionId);

    public static string GetLocalizedDescription(this SpellDefinition definition) =>
        definition.InsertVariables(LocalizationService.Instance.GetText("Features.Spells.Descriptions." + definition.DefinitionId));
}
