using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.Units;

/// <summary>Selects, sorts and formats a hero's stats for display.</summary>
public sealed class UnitStatsDisplayHelper : ConfigAsset
{
    /// <param name="RawValue">The unformatted value.</param>
    /// <param name="IsHidden">Whether the stat is of no interest to players.</param>
    public readonly record struct FormattedStatVO(string StatName, string FormattedString, Fix64 RawValue, bool IsHidden);

    public readonly record struct StatDiff(string StatName, FormattedStatVO OldStat, FormattedStatVO NewStat);

    [Authored] BalancingValuesDisplayConfiguration displayConfiguration = null!;
    [Authored] UnitStatsBalancingOverride balancingOverride = null!;
    [Authored] UnitBalancingValueSortingConfiguration sortingConfiguration = null!;

    /// <summary>The visible stats of a hero at this card level.</summary>
    public List<FormattedStatVO> GetSortedFormattedOverriddenUnitStats(UnitDefinition unitDefinition, int cardLevel) =>
        [.. sortingConfiguration.GetSortedUnitVariables(unitDefinition.DefinitionId, unitDefinition.GetUnitCardLevel(cardLevel))
            .Select(stat => GetOverridenFormattedStatValue(unitDefinition, stat.Key, stat.Value, cardLevel))
            .Where(stat => !stat.IsHidden)];

    /// <summary>If the stat is the first of a pair that only makes sense together, returns their combined value.</summary>
    public FormattedStatVO GetOverridenFormattedStatValue(UnitDefinition unitDefinition, string statName, Fix64 statValue, int cardLevel)
    {
        if (balancingOverride.TryGetOverrideStatPairsNames(unitDefinition, statName, out var pair) && pair.StatNameOperandB.StatName != statName)
        {
            unitDefinition.GetUnitCardLevel(cardLevel).GetVariable(pair.StatNameOperandB.StatName, out var other);
            statValue = balancingOverride.GetOverridenValue(unitDefinition, statName, statValue, other);
        }

        return GetFormattedStat(unitDefinition, statName, statValue);
    }

    public FormattedStatVO GetFormattedStat(UnitDefinition unitDefinition, string statName, Fix64 statValue)
    {
        var type = balancingOverride.TryGetOverrideStatPairsNames(unitDefinition, statName, out var pair)
            ? pair.GetStat(statName).FormattingType
            : displayConfiguration.GetFormattingType(statName);
        return new(statName, BalancingValuesDisplayConfiguration.FormatValue(type, statValue), statValue, type == FormattingType.Hidden);
    }

    public string GetFormattedStatDiff(UnitDefinition unitDefinition, string statName, Fix64 value) =>
        (value >= 0 ? "+" : "") + GetFormattedStat(unitDefinition, statName, value).FormattedString;

    /// <summary>Matches stats by index, because all levels of a hero show the same stats.</summary>
    public List<StatDiff> GetFormattedAndOverriddenUnitStatsDiff(UnitDefinition unitDefinition, int currentCardLevel, int previousCardLevel)
    {
        var previous = GetSortedFormattedOverriddenUnitStats(unitDefinition, previousCardLevel);
        return [.. GetSortedFormattedOverriddenUnitStats(unitDefinition, currentCardLevel)
            .Select((stat, place) => new StatDiff(stat.StatName, previous[place], stat))];
    }

    public static string GetLocalizedStatName(string statName) => Loca.GetText($"{LocaKeys.Features.Unit.StatNames.StatNamesKey}.{statName}");
}
