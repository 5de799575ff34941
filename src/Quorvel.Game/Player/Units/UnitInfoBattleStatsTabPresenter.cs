using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Localization;
using Quorvel.Simulation;
using Quorvel.Ui;

namespace Quorvel.Units;

/// <summary>What a hero can do in battle, and what levels and merging would make of it.</summary>
public sealed class UnitInfoBattleStatsTabPresenter : Component
{
    const string TargetStat = "target";

    [Authored] RowList statsContainer = null!;
    [Authored] Text descriptionText = null!;
    [Authored] Text cardLevelText = null!;
    [Authored] Text manaPowerUpText = null!;
    [Authored] Image mergeRankPlate = null!;
    [Authored] Image mergeRankIcon = null!;
    [Authored] UnitColorDefinitions unitColors = null!;
    [Authored] UnitBackgroundDefinitions mergeBackgrounds = null!;

    [Inject] readonly UnitStatsDisplayHelper statsDisplay = null!;
    [Inject] readonly IconFactory icons = null!;

    readonly Dictionary<string, UnitInfoStatView> statViews = [];
    UnitDefinition unit = null!;
    int baseLevel, currentCardLevel, currentMergeRank, currentManaPowerUpLevel;

    /// <param name="level">Whose numbers the rows show.</param>
    public void SetData(UnitDefinition definition, int level, bool showNextLevelPreview)
    {
        (unit, baseLevel) = (definition, level);
        currentCardLevel = showNextLevelPreview ? Math.Min(level + 1, unit.GetMaximumCardLevel()) : level;
        currentMergeRank = currentManaPowerUpLevel = 1;
        descriptionText.Content = unit.GetLocalizedDescription();

        statViews.Clear();
        var target = Loca.GetText($"{LocaKeys.Features.Unit.TargetNames.TargetNamesKey}.{unit.Target}");
        statsContainer.Show<UnitInfoStatView, UnitStatsDisplayHelper.FormattedStatVO>(
            [new(TargetStat, target, default, false), .. statsDisplay.GetSortedFormattedOverriddenUnitStats(unit, level)],
            (row, stat) =>
            {
                row.SetData(UnitStatsDisplayHelper.GetLocalizedStatName(stat.StatName), stat.FormattedString, icons.GetUnitStatIcon(stat.StatName));
                statViews[stat.StatName] = row;
            });
        UpdatePreview();
    }

    [AuthoredAction]
    public void OnCardLevelPreviewClicked()
    {
        currentCardLevel = currentCardLevel < unit.GetMaximumCardLevel() ? currentCardLevel + 1 : baseLevel;
        UpdatePreview();
    }

    [AuthoredAction]
    public void OnMergePreviewClicked()
    {
        currentMergeRank = (currentMergeRank % UnitDefinition.MaxMergeRank) + 1;
        UpdatePreview();
    }

    [AuthoredAction]
    public void OnManaPowerUpPreviewClicked()
    {
        currentManaPowerUpLevel = (currentManaPowerUpLevel % UnitDefinition.MaxManaPowerUpLevel) + 1;
        UpdatePreview();
    }

    void UpdatePreview()
    {
        cardLevelText.Content = currentCardLevel == unit.GetMaximumCardLevel()
            ? Loca.GetText(LocaKeys.Features.TrainingRoom.InfoPopup.MaxLevel)
            : Loca.GetText(LocaKeys.Features.TrainingRoom.InfoPopup.Level, [currentCardLevel]);
        manaPowerUpText.Content = Loca.GetText(LocaKeys.Features.TrainingRoom.InfoPopup.Level, [currentManaPowerUpLevel]);
        mergeRankPlate.Sprite = mergeBackgrounds.GetMainSprite(currentMergeRank - 1);
        mergeRankPlate.Color = unitColors.GetDefinitionForUnit(unit.UnitId).MainColor;
        mergeRankIcon.Sprite = mergeBackgrounds.GetOutlineSprite(currentMergeRank - 1);

        foreach (var stat in statsDisplay.GetSortedFormattedOverriddenUnitStats(unit, baseLevel))
        {
            var value = unit.GetUnitValue(stat.StatName, currentCardLevel, currentMergeRank, currentManaPowerUpLevel);
            var gain = statsDisplay.GetOverridenFormattedStatValue(unit, stat.StatName, value, baseLevel).RawValue - stat.RawValue;
            var isChanged = gain != Fix64.Zero;
            statViews[stat.StatName].SetAdditionalValue(isChanged ? statsDisplay.GetFormattedStatDiff(unit, stat.StatName, gain) : "", isChanged);
        }
    }
}
