using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Localization;
using Quorvel.Simulation;
using Quorvel.Ui;
using Quorvel.Units;

namespace Quorvel.Battle;

public sealed class BattleResultPlayerView : Component
{
    [Authored] PlayerPortrait playerPortrait = null!;
    [Authored] Text playerNameText = null!, clanNameText = null!, totalDamageText = null!, heroLevelText = null!;
    [Authored] Text currentTrophiesText = null!, currentCriticalLevelText = null!, winRateText = null!;
    [Authored] List<BattleUnitStatsView> battleUnitStatViews = [];
    [Authored] BattleResultHeaderView battleResultHeaderView = null!;
    [Authored] AnimatedIconView heroPortrait = null!;

    [Inject] readonly IBattleSimulationDataProvider battleDataProvider = null!;
    [Inject] readonly SimulationController simulationController = null!;

    public readonly record struct UnitBattleData(UnitCardData UnitCardData, Fix64 Damage);

    BattlePlayerStats GetStats(PlayerId playerId) => simulationController.CurrentFrame.State.BattleStats.GetStatsForPlayer(playerId);

    public void SetView(PlayerId playerId, bool playerHasWon)
    {
        var player = battleDataProvider.GetMatchContext().GetPlayer(playerId)!;
        currentCriticalLevelText.Content = NumberLocalization.ToPercentage(player.CriticalDamage, 0);
        heroLevelText.Content = NumberLocalization.ToShortLevelText(player.Hero.Level);
        playerPortrait.SetPortrait(player.PortraitId);
        playerNameText.Content = Text.Escape(player.DisplayName);
        clanNameText.Content = Loca.GetText(LocaKeys.Features.Battle.BattleResultScreen.NoClan);
        currentTrophiesText.SetFormatted("{0}", player.LadderProgress);
        winRateText.Content = NumberLocalization.ToPercentage(player.WinRate, 0);
        var totalDamage = GetStats(playerId).GetTotalDamage();
        totalDamageText.Content = NumberLocalization.ToSimpleValue((long)totalDamage);

        var units = GetSortedUnitBattleData(playerId, player.Deck);
        for (var i = 0; i < battleUnitStatViews.Count; i++)
        {
            // The panel's opening animation shows them one after another.
            battleUnitStatViews[i].Owner.SetActive(false);
            if (i < units.Count)
                battleUnitStatViews[i].SetView(units[i].UnitCardData, units[i].Damage, totalDamage);
            else
                battleUnitStatViews[i].SetEmpty();
        }

        battleResultHeaderView.SetHeader(playerHasWon);
        heroPortrait.LoadAndPlayIllustration(
            player.Hero.DefinitionId, playerHasWon ? Animations.AnimatedIconAnimations.Talk : Animations.AnimatedIconAnimations.Sad);
    }

    /// <summary>Sorted by damage, highest first.</summary>
    public List<UnitBattleData> GetSortedUnitBattleData(PlayerId playerId, IReadOnlyList<UnitCardData> deck)
    {
        var stats = GetStats(playerId);
        return [.. deck.Select(card => new UnitBattleData(card, stats.GetDamageForUnit(card.DefinitionId))).OrderByDescending(unit => unit.Damage)];
    }
}

/// <summary>The damage that one kind of unit has dealt in the battle.</summary>
public sealed class BattleUnitStatsView : Component
{
    [Authored] SceneObject emptyView = null!;
    [Authored] Transform tooltipPosition = null!;
    [Authored] UnitCardView unitCardView = null!;
    [Authored] ProgressBarView progressBarView = null!;
    [Authored] LocalizedText unitCardLevel = null!;

    [Inject] readonly IGameDefinitionDataProvider gameDefinitionDataProvider = null!;
    [Inject] readonly IUiService uiService = null!;

    UnitDefinition? unitDefinition;

    public void SetView(UnitCardData unit, Fix64 damage, Fix64 totalDamage)
    {
        emptyView.SetActive(false);
        unitCardView.Owner.SetActive(true);
        progressBarView.Owner.SetActive(true);
        unitDefinition = gameDefinitionDataProvider.Get<UnitDefinition>(unit.DefinitionId);
        unitCardView.SetUnitDefinition(unitDefinition);
        unitCardLevel.SetParameters(NumberLocalization.ToSimpleValue(unit.CardLevel));
        progressBarView.SetTextFn = bar => bar.Text!.Content = NumberLocalization.ToSimpleValue((long)damage);
        // 0 of 0 would show a full bar.
        progressBarView.UpdateView((long)damage, 0, Math.Max((long)totalDamage, 1), null, showMaxAmount: false);
    }

    public void SetEmpty()
    {
        unitDefinition = null;
        emptyView.SetActive(true);
        unitCardView.Owner.SetActive(false);
        progressBarView.Owner.SetActive(false);
    }

    [AuthoredAction]
    public void ShowTooltip()
    {
        if (unitDefinition is null)
            return;
        var place = tooltipPosition.Position;
        uiService.Open(new GenericTooltipUiData(
            Loca.GetText($"{LocaKeys.Features.Units.Names.NamesKey}.{unitDefinition.DefinitionId}"),
            Loca.GetText($"{LocaKeys.Features.Units.Descriptions.DescriptionsKey}.{unitDefinition.DefinitionId}"),
            new(place.X, place.Y)), UiLayers.PopupsForeground);
    }
}
