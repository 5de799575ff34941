using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.Units;

/// <summary>Writes a hero's numbers for people: which of them, in which order and in which form.</summary>
public sealed class UnitStatsDisplayHelper : ConfigAsset
{
    /// <param name="RawValue">The number behind the text.</param>
    /// <param name="IsHidden">It says nothing to players.</param>
    public readonly record struct FormattedStatVO(string StatName, string FormattedString, Fix64 RawValue, bool IsHidden);

    public readonly record struct StatDiff(string StatName, FormattedStatVO OldStat, FormattedStatVO NewStat);

    [Authored] BalancingValuesDisplayConfiguration displayConfiguration = null!;
    [Authored] UnitStatsBalancingOverride balancingOverride = null!;
    [Authored] UnitBalancingValueSortingConfiguration sortingConfiguration = null!;

    /// <summary>What a hero of this card level shows.</summary>
    public List<FormattedStatVO> GetSortedFormattedOverriddenUnitStats(UnitDefinition unitDefinition, int cardLevel) =>
        [.. sortingConfiguration.GetSortedUnitVariables(unitDefinition.DefinitionId, unitDefinition.GetUnitCardLevel(cardLevel))
            .Select(stat => GetOverridenFormattedStatValue(unitDefinition, stat.Key, stat.Value, cardLevel))
            .Where(stat => !stat.IsHidden)];

    /// <summary>Where two values say something only together, the first one shows what they make.</summary>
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

    /// <summary>Pairs by place: every level of a hero shows the same stats.</summary>
    public List<StatDiff> GetFormattedAndOverriddenUnitStatsDiff(UnitDefinition unitDefinition, int currentCardLevel, int previousCardLevel)
    {
        var previous = GetSortedFormattedOverriddenUnitStats(unitDefinition, previousCardLevel);
        return [.. GetSortedFormattedOverriddenUnitStats(unitDefinition, currentCardLevel)
            .Select((stat, place) => new StatDiff(stat.StatName, previous[place], stat))];
    }

    public static string GetLocalizedStatName(string statName) => Loca.GetText($"{LocaKeys.Features.Unit.StatNames.StatNamesKey}.{statName}");
}
