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
    [Authored] Button continueButton = null!;

    [Inject] readonly IPlayerProvider playerProvider = null!;
    [Inject] readonly IBattleSimulationDataProvider battleDataProvider = null!;
    [Inject] readonly IUiService uiService = null!;

    protected override void OnLoaded() => continueButton.OnClick.Add(() =>
    {
        uiService.OpenUi(UiViews.Catalogue.BattleResultRewardsPanel, UiData);
        Close();
    });

    protected override void OnOpening()
    {
        base.OnOpening();
        var ownPlayerId = playerProvider.GetOwnPlayerId();
        var playerHasWon = battleDataProvider.GetWinningPlayerId() == ownPlayerId;
        playerResultView.SetView(ownPlayerId, playerHasWon);
        if (!battleDataProvider.IsPveBattle())
            enemyResultView.SetView(battleDataProvider.GetMatchContext().GetOpponentId(), !playerHasWon);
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
    [Authored] DefaultButton tooltipButton = null!;
    [Authored] Transform tooltipPosition = null!;
    [Authored] UnitCardView unitCardView = null!;
    [Authored] ProgressBarView progressBarView = null!;
    [Authored] LocalizedText unitCardLevel = null!;

    [Inject] readonly IGameDefinitionDataProvider gameDefinitionDataProvider = null!;
    [Inject] readonly IUiService uiService = null!;

    UnitDefinition? unitDefinition;

    protected override void OnEnabled() => tooltipButton.OnClick.Add(ShowTooltip);
    protected override void OnDisabled() => tooltipButton.OnClick.Remove(ShowTooltip);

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

    void ShowTooltip()
    {
        if (unitDefinition is null)
            return;
        var place = tooltipPosition.Position;
        uiService.OpenUi(UiViews.Catalogue.GenericTooltip, UiLayers.PopupsForeground, new GenericTooltipUiData(
            Loca.GetText($"{LocaKeys.Features.Units.Names.NamesKey}.{unitDefinition.DefinitionId}"),
            Loca.GetText($"{LocaKeys.Features.Units.Descriptions.DescriptionsKey}.{unitDefinition.DefinitionId}"),
            new(place.X, place.Y)));
    }
}

/// <summary>What a battle against a rival has brought, with the bonus of a winning streak.</summary>
public sealed class BattleRewardsPresenter : UiPresenter<BattleResultUiData>
{
    [Authored] SceneObject m_RewardsPopup = null!, m_RewardsContainer = null!;
    [Authored] Transform m_RewardsParent = null!;
    [Authored] SceneObject m_WinStreakObject = null!;
    [Authored] Text m_WinStreakTrophyBonusText = null!;
    [Authored] SceneObject m_TotalRewardsContainer = null!;
    [Authored] Transform m_TotalRewardsParent = null!;
    [Authored] BattleRewardItemView m_RewardItemViewTemplate = null!;
    [Authored] Text m_ResultText = null!;
    [Authored] SceneObject m_ResultIconWin = null!, m_ResultIconLoss = null!, victoryGlow = null!;
    [Authored] Button m_ContinueButton = null!, m_BackButton = null!;
    [Authored] BattleQuestStatusView m_BattleQuestStatusView = null!;

    [Inject] readonly IQuestService m_QuestService = null!;
    [Inject] readonly IconFactory m_IconFactory = null!;
    [Inject] readonly IMessageHubService m_MessageHub = null!;
    [Inject] readonly IUiService m_UiService = null!;
    [Inject] readonly IBattleRewardsDataProvider m_BattleRewardsDataProvider = null!;

    readonly List<BattleRewardItemView> rewardItems = [];

    protected override void OnOpening()
    {
        base.OnOpening();
        m_ContinueButton.OnClick.Add(Continue);
        m_BackButton.OnClick.Add(GoBack);
    }

    protected override void OnSetInitialData()
    {
        m_RewardsContainer.SetActive(false);
        m_ResultIconWin.SetActive(UiData.IsWin);
        victoryGlow.SetActive(UiData.IsWin);
        m_ResultIconLoss.SetActive(!UiData.IsWin);
        m_ResultText.Content = Loca.GetText(UiData.IsWin
            ? LocaKeys.Features.Battle.BattleResultScreen.BannerTextVictory
            : LocaKeys.Features.Battle.BattleResultScreen.BannerTextDefeat);
        FillRewards();
        m_BattleQuestStatusView.ShowQuests(UiData.IsWin ? "BattleWin" : "BattleLose", m_QuestService.GetNewQuestProgress());
    }

    protected override void OnClosing()
    {
        base.OnClosing();
        m_ContinueButton.OnClick.Remove(Continue);
        m_BackButton.OnClick.Remove(GoBack);
    }

    void FillRewards()
    {
        var hasRewards = UiData.ResourceChanges.Any(change => change.Amount != 0);
        m_RewardsPopup.SetActive(hasRewards);
        if (!hasRewards)
            return;

        foreach (var item in rewardItems)
            EngineObject.Destroy(item.Owner);
        rewardItems.Clear();
        var hasBonus = UiData.WinStreakBonus.Count > 0;
        foreach (var change in UiData.ResourceChanges)
        {
            var sprite = m_IconFactory.GetResourceIcon(change.Definition);
            AddItem(m_RewardsParent, sprite, change.Amount);
            if (!hasBonus)
                continue;
            var bonus = UiData.WinStreakBonus.FirstOrDefault(b => b.Definition.DefinitionId == change.Definition.DefinitionId).Amount;
            AddItem(m_TotalRewardsParent, sprite, change.Amount + bonus);
        }

        m_RewardsContainer.SetActive(true);
        m_WinStreakTrophyBonusText.Content = NumberLocalization.ToAddedValue(m_BattleRewardsDataProvider.GetWinningStreakTrophyBonus());
        m_WinStreakObject.SetActive(hasBonus);
        m_TotalRewardsContainer.SetActive(hasBonus);
    }

    void AddItem(Transform parent, Sprite? sprite, long amount)
    {
        var item = m_RewardItemViewTemplate.Owner.Clone(parent).Get<BattleRewardItemView>()!;
        item.SetView(sprite, amount);
        item.Owner.SetActive(true);
        rewardItems.Add(item);
    }

    void Continue()
    {
        m_QuestService.ConsumeNewQuestProgress();
        m_MessageHub.Publish(new GameStateMessages.ChangeStateMessage(GameStateEvents.EnterMainMenuState));
    }

    void GoBack()
    {
        m_UiService.OpenUi(UiViews.Catalogue.BattleResultPanel, UiData);
        Close();
    }
}

public sealed class BattleRewardItemView : Component
{
    [Authored] Image iconImage = null!;
    [Authored] Text amountText = null!;

    /// <summary>The amount is counted out.</summary>
    public void SetView(Sprite? sprite, long count)
    {
        const float SecondsToCount = 0.8f;

        iconImage.Sprite = sprite;
        Tween.Value(0f, 1f, SecondsToCount, share => amountText.Content = NumberLocalization.ToSimpleValue((long)MathF.Round(count * share)))
            .Ease(EaseKind.OutQuad).On(this);
        if (count < 0)
            amountText.Color = UiConstants.UiTextColors.NotEnoughColor;
    }
}
