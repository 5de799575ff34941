using System.Collections;
using Quorvel.Application;
using Quorvel.Assets;
using Quorvel.Data;
using Quorvel.GameStates;
using Quorvel.Simulation;
using Quorvel.Ui;

namespace Quorvel.Battle;

/// <summary>Makes the battle's screens ready behind the loading screen, and gives the starting signal when that has gone.</summary>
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

    // What is shared stays for the next place; what resources look like was loaded by the screens themselves.
    static readonly SpriteCategories[] releasedIcons =
    [
        SpriteCategories.Battle, SpriteCategories.Resources, SpriteCategories.Units, SpriteCategories.UnitCards, SpriteCategories.Heroes,
        SpriteCategories.Monsters, SpriteCategories.PowerUps, SpriteCategories.Spells, SpriteCategories.PlayerIcons, SpriteCategories.LootContainer,
    ];

    /// <summary>A loading that is cut short leaves its parts running.</summary>
    bool hasGone;

    static UiTemplatesCatalogue Views => UiViews.Catalogue;

    protected override IEnumerator Load()
    {
        AssetReferenceUiDefinition[] views =
        [
            Views.BattleHudPanel, Views.BattleResultPanel, Views.BattleResultRewardsPanel, Views.FloatingTextPanel,
            Views.BattlePowerUpsSelectionPanel, Views.BattleBossRoulettePanel,
        ];
        yield return CoroutineHelper.RunInParallel(CoroutineService, [LoadIconsThenViews(views), AwaitPlayerIntroduction()]);
    }

    /// <summary>Views are switched on for a moment when they come, and ask for their icons then.</summary>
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

    /// <summary>Even if the loading was cut short: these views belong to this battle, the next one needs its own.</summary>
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
        // Without its template there is no screen, and nobody to say that it has gone.
        while (!battleInitModel.PlayerIntroductionComplete && uiRegistry.IsUiOpen(Views.BattleLoadingScreen))
            yield return null;
        battleInitModel.PlayerIntroductionComplete = false;
    }

    /// <summary>What the player was reading does not matter any more.</summary>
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

    /// <summary>In a very long duel somebody has everything at its highest level.</summary>
    bool HasPowerUpsToChoose() =>
        simulationController.CurrentFrame.State.GetPlayerEntity(playerProvider.GetOwnPlayerId()) is { PowerUpData.IsValid: true };

    /// <summary>The panel lets the battle go on when the player has chosen.</summary>
    void OnPowerUpExperienceLevelUnlocked(SimulationMessages.PowerUpExperienceLevelUnlocked message)
    {
        MessageHubService.Publish(new BattleMessages.PauseBattleMessage(IsPaused: true));
        uiService.OpenUi(Views.BattlePowerUpsSelectionPanel);
    }
}
