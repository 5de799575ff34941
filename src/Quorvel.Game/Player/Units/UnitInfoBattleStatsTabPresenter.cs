using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Localization;
using Quorvel.Simulation;

namespace Quorvel.Units;

/// <summary>A hero's battle stats, with a preview of higher card levels, merge ranks and mana levels.</summary>
public sealed class UnitInfoBattleStatsTabPresenter : UnitInfoStatsTabPresenter
{
    const string TargetStat = "target";

    [Authored] Text descriptionText = null!;
    [Authored] Text cardLevelText = null!;
    [Authored] Text manaPowerUpText = null!;
    [Authored] Image mergeRankPlate = null!;
    [Authored] Image mergeRankIcon = null!;
    [Authored] UnitColorDefinitions unitColors = null!;
    [Authored] UnitBackgroundDefinitions mergeBackgrounds = null!;

    [Inject] readonly UnitStatsDisplayHelper statsDisplay = null!;

    int currentCardLevel, currentMergeRank, currentManaPowerUpLevel, maxCardLevel;

    public void SetData(UnitDefinition definition, int baseLevel, bool showNextLevelPreview)
    {
        (unitDefinition, unitBaseLevel, maxCardLevel) = (definition, baseLevel, definition.GetMaximumCardLevel());
        currentCardLevel = showNextLevelPreview ? Math.Min(baseLevel + 1, maxCardLevel) : baseLevel;
        currentMergeRank = currentManaPowerUpLevel = 1;
        descriptionText.Content = definition.GetLocalizedDescription();

        var target = Loca.GetText($"{LocaKeys.Features.Unit.TargetNames.TargetNamesKey}.{definition.Target}");
        var levelStats = statsDisplay.GetSortedFormattedOverriddenUnitStats(definition, baseLevel);
        CreateStatViews([(TargetStat, target), .. levelStats.Select(stat => (stat.StatName, stat.FormattedString))]);
        UpdateAllButtons();
        UpdateStatPreviews();
    }

    [AuthoredAction]
    public void OnCardLevelPreviewClicked()
    {
        currentCardLevel = currentCardLevel < maxCardLevel ? currentCardLevel + 1 : unitBaseLevel;
        UpdateCardLevelButton();
        UpdateStatPreviews();
    }

    [AuthoredAction]
    public void OnMergePreviewClicked()
    {
        currentMergeRank = (currentMergeRank % UnitDefinition.MaxMergeRank) + 1;
        UpdateMergeRankButton();
        UpdateStatPreviews();
    }

    [AuthoredAction]
    public void OnManaPowerUpPreviewClicked()
    {
        currentManaPowerUpLevel = (currentManaPowerUpLevel % UnitDefinition.MaxManaPowerUpLevel) + 1;
        UpdateManaPowerUpButton();
        UpdateStatPreviews();
    }

    void UpdateAllButtons()
    {
        UpdateCardLevelButton();
        UpdateMergeRankButton();
        UpdateManaPowerUpButton();
    }

    void UpdateCardLevelButton() => cardLevelText.Content = currentCardLevel == maxCardLevel
        ? Loca.GetText(LocaKeys.Features.TrainingRoom.InfoPopup.MaxLevel)
        : Loca.GetText(LocaKeys.Features.TrainingRoom.InfoPopup.Level, [currentCardLevel]);

    void UpdateMergeRankButton()
    {
        mergeRankPlate.Sprite = mergeBackgrounds.GetMainSprite(currentMergeRank - 1);
        mergeRankPlate.Color = unitColors.GetDefinitionForUnit(unitDefinition.UnitId).MainColor;
        mergeRankIcon.Sprite = mergeBackgrounds.GetOutlineSprite(currentMergeRank - 1);
    }

    void UpdateManaPowerUpButton() =>
        manaPowerUpText.Content = Loca.GetText(LocaKeys.Features.TrainingRoom.InfoPopup.Level, [currentManaPowerUpLevel]);

    void UpdateStatPreviews()
    {
        foreach (var stat in statsDisplay.GetSortedFormattedOverriddenUnitStats(unitDefinition, unitBaseLevel))
        {
            var value = unitDefinition.GetUnitValue(stat.StatName, currentCardLevel, currentMergeRank, currentManaPowerUpLevel);
            var gain = statsDisplay.GetOverridenFormattedStatValue(unitDefinition, stat.StatName, value, unitBaseLevel).RawValue - stat.RawValue;
            var isChanged = gain != Fix64.Zero;
            statViews[stat.StatName].SetAdditionalValue(isChanged ? statsDisplay.GetFormattedStatDiff(unitDefinition, stat.StatName, gain) : "", isChanged);
        }
    }
}
