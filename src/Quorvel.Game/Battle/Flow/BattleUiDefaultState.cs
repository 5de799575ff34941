using System.Collections;
using Quorvel.Application;
using Quorvel.Assets;
using Quorvel.Data;
using Quorvel.GameStates;
using Quorvel.Simulation;
using Quorvel.Ui;

namespace Quorvel.Battle;

/// <summary>Prepares the battle's screens behind the loading screen, and starts the match when that has closed.</summary>
sealed class BattleUiDefaultState(
    IconFactory iconFactory,
    BattleInitModel battleInitModel,
    SimulationController simulationController,
    IPlayerProvider playerProvider,
    IUiRegistry uiRegistry)
    : UiStateChartState
{
    static readonly SpriteCategories[] preloadedIcons =
    [
        SpriteCategories.Shared, SpriteCategories.Battle, SpriteCategories.Units, SpriteCategories.UnitCards, SpriteCategories.Heroes,
        SpriteCategories.Monsters, SpriteCategories.PowerUps, SpriteCategories.Spells, SpriteCategories.PlayerIcons, SpriteCategories.LootContainer,
    ];

    // Shared icons are kept for the next state. Resource icons were loaded by the screens themselves.
    static readonly SpriteCategories[] releasedIcons =
    [
        SpriteCategories.Battle, SpriteCategories.Resources, SpriteCategories.Units, SpriteCategories.UnitCards, SpriteCategories.Heroes,
        SpriteCategories.Monsters, SpriteCategories.PowerUps, SpriteCategories.Spells, SpriteCategories.PlayerIcons, SpriteCategories.LootContainer,
    ];

    /// <summary>Set when the state has been left. If loading is cut short, its parallel routines keep running.</summary>
    bool hasGone;

    static UiTemplatesCatalogue Views => UiViews.Catalogue;

    protected override IEnumerator Load()
    {
        AssetReferenceUiDefinition[] views =
        [
            Views.BattleHudPanel, Views.BattleResultPanel, Views.BattleResultRewardsPanel, Views.FloatingTextPanel,
            Views.BattlePowerUpsSelectionPanel, Views.BattleBossRoulettePanel,
            // While the question whether to surrender is being loaded, a second tap would ask it again.
            Views.GenericDecisionPopup,
        ];
        yield return CoroutineHelper.RunInParallel(CoroutineService, [LoadIconsThenViews(views), AwaitPlayerIntroduction()]);
    }

    /// <summary>Icons first: views are briefly activated when they are loaded, and request their icons then.</summary>
    IEnumerator LoadIconsThenViews(AssetReferenceUiDefinition[] views)
    {
        yield return CoroutineHelper.RunInParallel(CoroutineService, [.. preloadedIcons.Select(iconFactory.PreloadIconsOfType)]);
        if (!hasGone)
            yield return CoroutineHelper.RunInParallel(CoroutineService, [.. views.Select(uiService.PreloadUi)]);
        battleInitModel.SetBattleLoading(false);
    }

    protected override void StateLoadingFinished()
    {
        MessageHubService.Subscribe<BattleMessages.MatchEndedMessage>(OnMatchEnded, this);
        MessageHubService.Subscribe<SimulationMessages.WavePhaseStartedMessage>(OnWavePhaseStarted, this);
        MessageHubService.Subscribe<SimulationMessages.PowerUpExperienceLevelUnlocked>(OnPowerUpExperienceLevelUnlocked, this);
        MessageHubService.Publish(new UiAppLoadingMessages.DestroyAppLoadingScreen());
        uiService.OpenUi(Views.BattleHudPanel);
        uiService.OpenUi(Views.FloatingTextPanel);
        MessageHubService.Publish(new BattleMessages.StartMatchMessage());
    }

    protected override IEnumerator Unload()
    {
        foreach (var category in releasedIcons)
            iconFactory.ReleaseIconsOfType(category);
        uiService.UnloadUi(Views.BattleLoadingScreen);
        MessageHubService.UnsubscribeAll(this);
        yield break;
    }

    /// <summary>Also called if loading was cut short. These views belong to this battle; the next one needs its own.</summary>
    protected override void StateUnloadFinished()
    {
        hasGone = true;
        uiService.UnloadUi(Views.BattleResultPanel);
        uiService.UnloadUi(Views.BattleHudPanel);
        uiService.UnloadUi(Views.BattleResultRewardsPanel);
        uiService.UnloadUi(Views.BattlePowerUpsSelectionPanel);
        uiService.UnloadUi(Views.BattleBossRoulettePanel);
        uiService.UnloadUi(Views.FloatingTextPanel);
        uiService.UnloadUi(Views.PvEBattleResultRewardPopup);
    }

    IEnumerator AwaitPlayerIntroduction()
    {
        // If the screen's template is missing, nothing reports that it has closed.
        while (!battleInitModel.PlayerIntroductionComplete && uiRegistry.IsUiOpen(Views.BattleLoadingScreen))
            yield return null;
        battleInitModel.PlayerIntroductionComplete = false;
    }

    /// <summary>Closes popups that no longer matter.</summary>
    void OnMatchEnded(BattleMessages.MatchEndedMessage message)
    {
        uiService.CloseUi(Views.GenericDecisionPopup);
        uiService.CloseUi(Views.GenericTooltip, UiLayers.PopupsForeground);
    }

    void OnWavePhaseStarted(SimulationMessages.WavePhaseStartedMessage message)
    {
        if (message.Phase.Type == WavePhaseType.PowerUpSelection && HasPowerUpsToChoose())
            uiService.OpenUi(Views.BattlePowerUpsSelectionPanel);
        else if (message.Phase.Type == WavePhaseType.NextBossSelection)
            uiService.OpenUi(Views.BattleBossRoulettePanel);
    }

    /// <summary>False in very long duels, once a player has all power-ups at their highest level.</summary>
    bool HasPowerUpsToChoose() =>
        simulationController.CurrentFrame.State.GetPlayerEntity(playerProvider.GetOwnPlayerId()) is { PowerUpData.IsValid: true };

    /// <summary>Pauses the battle. The panel resumes it when the player has chosen.</summary>
    void OnPowerUpExperienceLevelUnlocked(SimulationMessages.PowerUpExperienceLevelUnlocked message)
    {
        MessageHubService.Publish(new BattleMessages.PauseBattleMessage(IsPaused: true));
        uiService.OpenUi(Views.BattlePowerUpsSelectionPanel);
    }
}
