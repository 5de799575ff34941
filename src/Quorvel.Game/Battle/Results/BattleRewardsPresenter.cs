using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Localization;
using Quorvel.Quests;
using Quorvel.Ui;

namespace Quorvel.Battle;

/// <summary>The rewards of a duel, with the bonus for a winning streak.</summary>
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

    /// <summary>Counts up to the amount.</summary>
    public void SetView(Sprite? sprite, long count)
    {
        iconImage.Sprite = sprite;
        amountText.Color = count < 0 ? UiConstants.UiTextColors.NotEnoughColor : usualColor;
        counting?.Kill();
        counting = Tween.Value(0f, 1f, SecondsToCount, share => amountText.Content = NumberLocalization.ToSimpleValue((long)MathF.Round(count * share)))
            .Ease(EaseKind.OutQuad).On(this);
    }
}
