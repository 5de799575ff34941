using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Localization;
using Quorvel.Quests;
using Quorvel.Simulation;
using Quorvel.Ui;
using Quorvel.Units;

namespace Quorvel.Battle;

/// <summary>Both players side by side, with what each of their units has done.</summary>
public sealed class BattleResultPresenter : UiPresenter<BattleResultUiData>
{
    [Authored] BattleResultPlayerView enemyResultView = null!, playerResultView = null!;

    [Inject] readonly IPlayerProvider playerProvider = null!;
    [Inject] readonly IBattleSimulationDataProvider battleDataProvider = null!;
    [Inject] readonly IUiService uiService = null!;

    protected override void OnSetInitialData()
    {
        var ownPlayerId = playerProvider.GetOwnPlayerId();
        var playerHasWon = battleDataProvider.GetWinningPlayerId() == ownPlayerId;
        playerResultView.SetView(ownPlayerId, playerHasWon);
        if (!battleDataProvider.IsPveBattle())
            enemyResultView.SetView(battleDataProvider.GetMatchContext().GetOpponentId(), !playerHasWon);
    }

    [AuthoredAction]
    public void Continue()
    {
        uiService.OpenUi(UiViews.Catalogue.BattleResultRewardsPanel, UiData);
        Close();
    }
}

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
            // The entrance of the panel shows them, one after the other.
            battleUnitStatViews[i].Owner.SetActive(false);
            if (i < units.Count)
                battleUnitStatViews[i].SetView(units[i].UnitCardData, units[i].Damage, totalDamage);
            else
                battleUnitStatViews[i].SetEmpty();
        }

        battleResultHeaderView.SetHeader(playerHasWon);
        heroPortrait.LoadAndPlayIllustration(player.Hero.DefinitionId, Animations.AnimatedIconAnimations.Idle);
    }

    /// <summary>Whoever did most stands first.</summary>
    public List<UnitBattleData> GetSortedUnitBattleData(PlayerId playerId, IReadOnlyList<UnitCardData> deck)
    {
        var stats = GetStats(playerId);
        return [.. deck.Select(card => new UnitBattleData(card, stats.GetDamageForUnit(card.DefinitionId))).OrderByDescending(unit => unit.Damage)];
    }
}

public sealed class BattleResultHeaderView : Component
{
    [Authored] SceneObject playerLoseResultHeader = null!, playerWinResultHeader = null!;

    /// <summary>Turns behind the winner.</summary>
    [Authored] SceneObject glow = null!;
    [Authored] Image ground = null!;
    [Authored] Color defeatColor;

    public void SetHeader(bool playerHasWon)
    {
        playerWinResultHeader.SetActive(playerHasWon);
        playerLoseResultHeader.SetActive(!playerHasWon);
        glow.SetActive(playerHasWon);
        ground.Color = playerHasWon ? Color.White : defeatColor;
    }
}

/// <summary>What one kind of unit has done in the battle.</summary>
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
        // Nothing of nothing is no full bar.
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

/// <summary>What a battle against a rival has brought, with the bonus of a winning streak.</summary>
public sealed class BattleRewardsPresenter : UiPresenter<BattleResultUiData>
{
    [Authored] SceneObject rewardsPopup = null!;
    [Authored] RowList rewards = null!, totalRewards = null!;
    [Authored] SceneObject winStreak = null!, total = null!;
    [Authored] Text winStreakBonus = null!;
    [Authored] Text resultText = null!;
    [Authored] SceneObject resultIconWin = null!, resultIconLoss = null!, victoryGlow = null!;
    [Authored] BattleQuestStatusView questStatus = null!;

    [Inject] readonly IQuestService quests = null!;
    [Inject] readonly IconFactory icons = null!;
    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IUiService ui = null!;
    [Inject] readonly IBattleRewardsDataProvider battleRewards = null!;

    protected override void OnSetInitialData()
    {
        resultIconWin.SetActive(UiData.IsWin);
        victoryGlow.SetActive(UiData.IsWin);
        resultIconLoss.SetActive(!UiData.IsWin);
        resultText.Content = Loca.GetText(UiData.IsWin
            ? LocaKeys.Features.Battle.BattleResultScreen.BannerTextVictory
            : LocaKeys.Features.Battle.BattleResultScreen.BannerTextDefeat);
        ShowRewards();
        questStatus.ShowQuests(UiData.IsWin ? "BattleWin" : "BattleLose", quests.GetNewQuestProgress());
    }

    void ShowRewards()
    {
        var hasRewards = UiData.ResourceChanges.Any(change => change.Amount != 0);
        rewardsPopup.SetActive(hasRewards);
        if (!hasRewards)
            return;

        var hasBonus = UiData.WinStreakBonus.Count > 0;
        winStreak.SetActive(hasBonus);
        total.SetActive(hasBonus);
        winStreakBonus.Content = NumberLocalization.ToAddedValue(battleRewards.GetWinningStreakTrophyBonus());
        rewards.Show<BattleRewardItemView, ResourceVO>(UiData.ResourceChanges, (row, change) => Show(row, change, bonus: 0));
        totalRewards.Show<BattleRewardItemView, ResourceVO>(hasBonus ? UiData.ResourceChanges : [], (row, change) => Show(
            row, change, UiData.WinStreakBonus.FirstOrDefault(bonus => bonus.Definition.DefinitionId == change.Definition.DefinitionId).Amount));
    }

    void Show(BattleRewardItemView row, ResourceVO change, long bonus) =>
        row.SetView(icons.GetResourceIcon(change.Definition), change.Amount + bonus);

    [AuthoredAction]
    public void Continue()
    {
        quests.ConsumeNewQuestProgress();
        messageHub.Publish(new GameStateMessages.ChangeStateMessage(GameStateEvents.EnterMainMenuState));
    }

    [AuthoredAction]
    public void GoBack()
    {
        ui.OpenUi(UiViews.Catalogue.BattleResultPanel, UiData);
        Close();
    }
}

public sealed class BattleRewardItemView : Component
{
    const float SecondsToCount = 0.8f;

    [Authored] Image iconImage = null!;
    [Authored] Text amountText = null!;

    Color usualColor;
    Tween? counting;

    protected override void OnCreated() => usualColor = amountText.Color;

    /// <summary>The amount is counted out.</summary>
    public void SetView(Sprite? sprite, long count)
    {
        iconImage.Sprite = sprite;
        amountText.Color = count < 0 ? UiConstants.UiTextColors.NotEnoughColor : usualColor;
        counting?.Kill();
        counting = Tween.Value(0f, 1f, SecondsToCount, share => amountText.Content = NumberLocalization.ToSimpleValue((long)MathF.Round(count * share)))
            .Ease(EaseKind.OutQuad).On(this);
    }
}
