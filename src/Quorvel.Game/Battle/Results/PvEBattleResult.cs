using System.Collections;
using System.Globalization;
using Quorvel.Application;
using Quorvel.Audio;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Localization;
using Quorvel.Pools;
using Quorvel.Rewards;
using Quorvel.Ui;

namespace Quorvel.Battle;

/// <summary>What a battle against the pests has brought; or a hint, and the second try.</summary>
public sealed class PvEBattleResultPresenter : UiPresenter<PvEBattleResultUiData>
{
    const string Companion = "unit_priestess";

    [Authored] Text resultText = null!;
    [Authored] MapLevelRewardItemView pvERewardViewTemplate = null!;
    [Authored] Transform content = null!;

    /// <summary>After a victory it is the next thing to do; after a defeat that is the second try.</summary>
    [Authored] Button victoryContinueButton = null!, continueButton = null!;
    [Authored] DefaultButton tryAgainButton = null!;
    [Authored] SceneObject RewardBackground = null!, LostBackground = null!, victoryGlow = null!;
    [Authored] LevelStar Star1 = null!, Star2 = null!, Star3 = null!;
    [Authored] AnimatedIconView companionIcon = null!;
    [Authored] Text helpText = null!;
    [Authored] int AvailableHelpTexts = 6;
    [Authored] SceneObject alreadyClaimedIndicator = null!;

    bool hasChosen;
    SceneObjectPool pvERewardViewPool = null!;
    IMessageHubService messageHub = null!;
    IResourcesDataProvider resourcesDataProvider = null!;

    [Inject]
    internal void Inject(Container container, IMessageHubService hub, IResourcesDataProvider resources)
    {
        (messageHub, resourcesDataProvider) = (hub, resources);
        pvERewardViewPool = new(container, pvERewardViewTemplate.Owner, content);
    }

    protected override void OnOpening()
    {
        base.OnOpening();
        hasChosen = false;
        continueButton.OnClick.Add(Continue);
        victoryContinueButton.OnClick.Add(Continue);
        tryAgainButton.OnClick.Add(TryAgain);
    }

    protected override void OnSetInitialData()
    {
        base.OnSetInitialData();
        pvERewardViewPool.ReturnAllPooledObjects();
        var isVictory = UiData.IsVictory;
        resultText.Content = Loca.GetText(isVictory
            ? LocaKeys.Features.Battle.BattleResultScreen.BannerTextVictory
            : LocaKeys.Features.Battle.BattleResultScreen.BannerTextDefeat);
        RewardBackground.SetActive(isVictory);
        victoryGlow.SetActive(isVictory);
        LostBackground.SetActive(!isVictory);
        tryAgainButton.Owner.SetActive(!isVictory);
        continueButton.Owner.SetActive(!isVictory);
        helpText.Owner.SetActive(!isVictory);
        alreadyClaimedIndicator.SetActive(isVictory && UiData.IsReplay);
        companionIcon.LoadAndPlayIllustration(
            Companion, isVictory ? Animations.AnimatedIconAnimations.Talk : Animations.AnimatedIconAnimations.Sad);
        if (isVictory)
        {
            ShowVictory();
            return;
        }

        helpText.Content = Loca.GetText(string.Create(
            CultureInfo.InvariantCulture, $"{LocaKeys.Features.Battle.HelpTexts.HelpTextsKey}.HelpText{Rnd.Range(0, AvailableHelpTexts)}"));
    }

    /// <summary>The back key leaves a battle that is over: there is nothing else to come back to.</summary>
    protected override void OnClosing()
    {
        base.OnClosing();
        if (!hasChosen)
            Continue();
    }

    protected override void OnClosed()
    {
        base.OnClosed();
        pvERewardViewPool.ReturnAllPooledObjects();
        continueButton.OnClick.RemoveAll();
        victoryContinueButton.OnClick.RemoveAll();
        tryAgainButton.OnClick.RemoveAll();
    }

    void ShowVictory()
    {
        Star1.Play();
        Star2.Play();
        Star3.Play();
        if (UiData.IsReplay || UiData.LadderStep is not { } step)
            return;
        foreach (var reward in step.Rewards)
        {
            var isNew = RewardHelpers.IsUnitReward(reward) && RewardHelpers.IsNewUnit(resourcesDataProvider, reward);
            pvERewardViewPool.GetPooledObject().Get<MapLevelRewardItemView>()!.SetView(reward, isNew);
        }
    }

    void Continue()
    {
        hasChosen = true;
        messageHub.Publish(new GameStateMessages.ChangeStateMessage(GameStateEvents.EnterMainMenuState));
    }

    void TryAgain()
    {
        hasChosen = true;
        messageHub.Publish(new BattleMessages.RestartBattleMessage());
        Close();
    }
}

/// <summary>Drops into its place when a battle is won, each on a higher note.</summary>
public sealed class LevelStar : Component
{
    [Authored(From = Search.Self)] ClipPlayer animation = null!;

    /// <summary>Seconds until it touches its place.</summary>
    [Authored] float landsAfter;
    [Authored] float note = 1;

    /// <summary>Feels the blow.</summary>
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
        yield return Wait.Seconds(landsAfter);
        audioService.PlaySoundEffect(audioAssetCatalogue.TrainingRoom_PresentingUpgradedStats, volume: 1, note);
        frame?.LocalScale = new(1.02f);
        frame?.TweenScale(1, 0.1f);
    }
}
