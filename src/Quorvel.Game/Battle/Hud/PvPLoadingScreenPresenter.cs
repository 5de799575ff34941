using Quorvel.Audio;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Localization;
using Quorvel.Simulation;
using Quorvel.Ui;

namespace Quorvel.Battle;

/// <summary>Introduces the player and the opponent. Until the opponent is known, other figures alternate in its place.</summary>
public sealed class PvPLoadingScreenPresenter : Component
{
    const string OpponentFoundTrigger = "OpponentFound";

    static readonly string[] previewHeroes = ["hero_trainer", "unit_archer", "unit_lightningMage"];

    [Authored] Animator animator = null!;
    [Authored] AnimatorEventPublisher animatorEventPublisher = null!;
    [Authored] PlayerIntroductionView playerIntroView = null!, opponentIntroView = null!;

    [Inject] readonly IMessageHubService messageHubService = null!;
    [Inject] readonly IAudioService audioService = null!;
    [Inject] readonly AudioAssetCatalogue audioAssetCatalogue = null!;
    [Inject] readonly IMatchDataProvider matchDataProvider = null!;
    [Inject] readonly BattleInitModel battleInitModel = null!;

    int previewIndex;

    public Action? CloseScreenAction { get; set; }

    protected override void OnEnabled()
    {
        battleInitModel.PlayerIntroductionComplete = false;
        playerIntroView.Owner.SetActive(false);
        messageHubService.Subscribe<BattleMessages.MatchContextCreatedMessage>(_ => IntroducePlayers(), this);
        animatorEventPublisher.AddStateListener(BattleLoadingScreenPresenter.HiddenState, HideScreen);
        // An opponent created on the device may be known before this screen opens.
        if (battleInitModel.IsMatchContextCreated)
            IntroducePlayers();
        else
            ShowNextPreviewHero();
    }

    protected override void OnDisabled()
    {
        animatorEventPublisher.RemoveStateListener(HideScreen);
        messageHubService.UnsubscribeAll(this);
        animator.ResetTrigger(OpponentFoundTrigger);
    }

    internal void ShowNextPreviewHero()
    {
        opponentIntroView.SetHero(previewHeroes[previewIndex]);
        previewIndex = (previewIndex + 1) % previewHeroes.Length;
    }

    void IntroducePlayers()
    {
        playerIntroView.Owner.SetActive(true);
        playerIntroView.SetPlayerData(matchDataProvider.GetOwnPlayer());
        var hasOpponent = !matchDataProvider.GetContext().IsPvEBattle;
        opponentIntroView.Owner.SetActive(hasOpponent);
        if (hasOpponent)
            opponentIntroView.SetPlayerData(matchDataProvider.GetEnemyPlayer());
        audioService.PlaySoundEffect(audioAssetCatalogue.Battle_Round_Start);
        animator.SetTrigger(OpponentFoundTrigger);
    }

    void HideScreen() => CloseScreenAction?.Invoke();
}

/// <summary>Introduces one of the two players, with name, portrait and statistics.</summary>
public sealed class PlayerIntroductionView : Component
{
    [Authored] PlayerPortrait playerPortrait = null!;
    [Authored] Text playerNameText = null!, trophyAmountText = null!, criticalDamageText = null!, winRateText = null!, heroLevelText = null!;
    [Authored] AnimatedIconView heroPortrait = null!;
    [Authored] CharacterRevealAnimationColorChange? colorChange;

    public void SetPlayerData(MatchPlayer player)
    {
        playerPortrait.SetPortrait(player.PortraitId);
        playerNameText.Content = Text.Escape(player.DisplayName);
        trophyAmountText.SetFormatted("{0}", player.LadderProgress);
        criticalDamageText.Content = NumberLocalization.ToPercentage(player.CriticalDamage, 0);
        winRateText.Content = NumberLocalization.ToPercentage(player.WinRate, 0);
        heroLevelText.Content = NumberLocalization.ToShortLevelText(player.Hero.Level);
        SetHero(player.Hero.DefinitionId);
    }

    public void SetHero(string heroDefinitionId) =>
        heroPortrait.LoadAndPlayIllustration(heroDefinitionId, Animations.AnimatedIconAnimations.Idle);

    protected override void OnStart()
    {
        if (colorChange is not null)
            heroPortrait.OnAssetLoaded = colorChange.ChangeColor;
    }

    protected override void OnDisabled() => heroPortrait.UnloadAsset();
}
