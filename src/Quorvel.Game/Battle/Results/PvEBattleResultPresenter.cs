using System.Collections;
using System.Globalization;
using System.Numerics;
using Quorvel.Application;
using Quorvel.Audio;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Localization;
using Quorvel.Rewards;
using Quorvel.Ui;

namespace Quorvel.Battle;

/// <summary>The result of a battle against monsters: rewards after a victory, or a hint and a retry after a defeat.</summary>
public sealed class PvEBattleResultPresenter : UiPresenter<PvEBattleResultUiData>
{
    const string Companion = "unit_priestess";

    [Authored] Text resultText = null!;
    [Authored] RowList rewards = null!;

    /// <summary>Shows a new unit as a figure above the other rewards.</summary>
    [Authored] SceneObject newHero = null!;
    [Authored] MapLevelRewardItemView newHeroCard = null!;
    [Authored] AnimatedIconView newHeroFigure = null!;
    [Authored] SceneObject rewardBackground = null!, lostBackground = null!, victoryGlow = null!;

    /// <summary>Only shown after a defeat, which also offers a retry.</summary>
    [Authored] SceneObject lostButtons = null!;
    [Authored] List<LevelStar> stars = [];
    [Authored] AnimatedIconView companionIcon = null!;
    [Authored] Text helpText = null!;
    [Authored] int availableHelpTexts = 6;
    [Authored] SceneObject alreadyClaimedIndicator = null!;
    [Authored(From = Search.Self)] ResultEntrance entrance = null!;

    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IUnitsDataProvider units = null!;

    bool hasChosen;

    protected override void OnSetInitialData()
    {
        hasChosen = false;
        var isVictory = UiData.IsVictory;
        resultText.Content = Loca.GetText(isVictory
            ? LocaKeys.Features.Battle.BattleResultScreen.BannerTextVictory
            : LocaKeys.Features.Battle.BattleResultScreen.BannerTextDefeat);
        rewardBackground.SetActive(isVictory);
        victoryGlow.SetActive(isVictory);
        lostBackground.SetActive(!isVictory);
        lostButtons.SetActive(!isVictory);
        helpText.Owner.SetActive(!isVictory);
        alreadyClaimedIndicator.SetActive(isVictory && UiData.IsReplay);
        companionIcon.LoadAndPlayIllustration(
            Companion, isVictory ? Animations.AnimatedIconAnimations.Talk : Animations.AnimatedIconAnimations.Sad);
        if (isVictory)
        {
            ShowVictory();
            return;
        }

        entrance.Delay();
        helpText.Content = Loca.GetText(string.Create(
            CultureInfo.InvariantCulture, $"{LocaKeys.Features.Battle.HelpTexts.HelpTextsKey}.HelpText{Rnd.Range(0, availableHelpTexts)}"));
    }

    /// <summary>Ignored until the result has appeared, as it would leave the battle before players have seen it.</summary>
    public override void OnBackKey()
    {
        if (Visible && Interactable)
            base.OnBackKey();
    }

    /// <summary>The back key also leaves the battle, as it is over and there is nothing to return to.</summary>
    protected override void OnClosing()
    {
        base.OnClosing();
        if (!hasChosen)
            Continue();
    }

    void ShowVictory()
    {
        foreach (var star in stars)
            star.Play();
        IReadOnlyList<IReward> prizes = UiData.IsReplay ? [] : UiData.LadderStep?.Rewards ?? [];
        var hero = prizes.FirstOrDefault(IsNewHero);
        newHero.SetActive(hero is not null);
        if (RewardHelpers.TryGetUnitReward(hero, out var cards))
        {
            newHeroCard.SetView(cards, isNew: true);
            newHeroFigure.LoadAndPlayUnit(cards.Resource.DefinitionId, Animations.UnitAnimations.Celebration, showBackground: false);
        }

        var place = 0;
        if (hero is not null)
            ComeWithStar(newHero.Transform, place++);
        rewards.Show<MapLevelRewardItemView, IReward>([.. prizes.Where(prize => prize != hero)], (row, prize) =>
        {
            row.SetView(prize, IsNewHero(prize));
            ComeWithStar(row.Transform, place++);
        });
    }

    /// <summary>Shows each reward when a star lands.</summary>
    void ComeWithStar(Transform prize, int star)
    {
        const float Seconds = 0.25f;

        Tween.Kill(prize);
        prize.LocalScale = Vector3.Zero;
        prize.TweenScale(1, Seconds).Ease(EaseKind.OutBack).Delay(stars[Math.Min(star, stars.Count - 1)].LandsAfter);
    }

    /// <summary>The cards are granted later, on the map, so the player doesn't have the unit yet.</summary>
    bool IsNewHero(IReward prize) => RewardHelpers.TryGetUnitReward(prize, out var cards) && !units.HasUnit(cards.Resource.DefinitionId);

    [AuthoredAction]
    public void Continue()
    {
        hasChosen = true;
        messageHub.Publish(new GameStateMessages.ChangeStateMessage(GameStateEvents.EnterMainMenuState));
    }

    [AuthoredAction]
    public void TryAgain()
    {
        hasChosen = true;
        messageHub.Publish(new BattleMessages.RestartBattleMessage());
        Close();
    }
}

/// <summary>A star that drops into place after a victory. Each sounds higher than the last.</summary>
public sealed class LevelStar : Component
{
    [Authored(From = Search.Self)] ClipPlayer animation = null!;

    /// <summary>Seconds until the star lands.</summary>
    [Authored] public float LandsAfter { get; private set; }
    [Authored] float note = 1;

    /// <summary>Pulses when the star lands.</summary>
    [Authored] Transform? frame;
    [Inject] readonly IAudioService audioService = null!;
    [Inject] readonly AudioAssetCatalogue audioAssetCatalogue = null!;

    public void Play()
    {
        animation.Play();
        StartRoutine(Land());
    }

    IEnumerator Land()
    {
        yield return Wait.Seconds(LandsAfter);
        audioService.PlaySoundEffect(audioAssetCatalogue.TrainingRoom_PresentingUpgradedStats, volume: 1, note);
        frame?.LocalScale = new(1.02f);
        frame?.TweenScale(1, 0.1f);
    }
}
