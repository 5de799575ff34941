using System.Globalization;
using Quorvel.Core;

namespace Quorvel.Data;

/// <summary>The localised texts of units and rarities.</summary>
public static class UnitDefinitionExtension
{
    public static string GetLocalizedName(this UnitDefinition definition) => GetLocalizedName(definition.UnitId);
    public static string GetLocalizedName(string unitId) => LocalizationService.Instance.GetText("Features.Units.Names." + unitId);

    public static string GetLocalizedDescription(this UnitDefinition definition) =>
        LocalizationService.Instance.GetText("Features.Units.Descriptions." + definition.UnitId);

    public static string GetLocalizedCatchPhrase(this UnitDefinition definition) =>
        LocalizationService.Instance.GetText("Features.Units.CatchPhrases." + definition.UnitId);

    public static string GetLocalizedName(this UnitRarity rarity) =>
        LocalizationService.Instance.GetText("Features.Resources.Rarities.card_" + rarity.ToString().ToLower(CultureInfo.InvariantCulture));
}
