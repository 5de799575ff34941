using System.Collections;
using Quorvel.Application;
using Quorvel.Assets;
using Quorvel.Audio;
using Quorvel.Configuration;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.ErrorTracking;
using Quorvel.Flags;
using Quorvel.GameStates;
using Quorvel.Graphics;
using Quorvel.InputRestrictions;
using Quorvel.Notifications;
using Quorvel.Performance;
using Quorvel.Settings;
using Quorvel.StateCharts;
using Quorvel.Ui;

namespace Quorvel.Start;

/// <summary>The start: over when the game's data and the player's progress are there.</summary>
sealed class BootState(StateFactory stateFactory, ICheckpointService checkpointService) : ANestedStateChartState
{
    internal const string Operation = "boot-state";

    public override void SetupStateChart(IStateChartEditor editor)
    {
        var initConstants = StateChartHelper.AddState(stateFactory.Create<InitConstantsState>(), editor);
        var initLoadingScreen = StateChartHelper.AddState(stateFactory.Create<InitLoadingScreenState>(), editor);
        var setUpAssets = StateChartHelper.AddState(stateFactory.Create<InitAssetSystemSetupState>(), editor);
        var preloadAssets = StateChartHelper.AddState(stateFactory.Create<PreloadAssetsState>(), editor);
        var initGame = StateChartHelper.AddState(stateFactory.Create<InitGameState>(), editor);

        editor.Initial().Transition().Target(initConstants);
        initConstants.Transition().Target(initLoadingScreen);
        initLoadingScreen.Transition().Target(setUpAssets);
        setUpAssets.Transition().Target(preloadAssets);
        preloadAssets.Transition().Target(initGame);
        initGame.Transition().Target(editor.Final());
    }

    protected override void OnEntry() => PerformanceTracker.TrackOperation(Operation);

    protected override void OnExit()
    {
        AppStateHolder.State = InitializationState.Initialized;
        PerformanceTracker.FinishOperation(Operation);
        checkpointService.Checkpoint("BootStateComplete");
    }
}

sealed class InitConstantsState(
    DotEnvConfig? environment, ISettingsDataProvider settings, IAudioService audio, IFeatureFlagsService featureFlags) : AStateChartState
{
    protected override void OnEntry()
    {
        CoreLogger.Log(LoggerGame.Game_Boot, environment?.ToString());
        audio.SetMute(AudioChannelEnum.Music, settings.IsMusicMuted(), writeToDisk: true);
        audio.SetMute(AudioChannelEnum.GenericEffects, settings.IsSfxMuted(), writeToDisk: true);
        audio.SetMute(AudioChannelEnum.BattleEffects, settings.IsSfxMuted(), writeToDisk: true);
        featureFlags.Initialize();
    }
}

sealed class InitLoadingScreenState : AActivityStateChartState
{
    protected override void OnDoActivity()
    {
        messageHubService.Publish(new UiAppLoadingMessages.InitializeAppLoadingScreen());
        Complete();
    }
}

/// <summary>From here on every asset that does not come is told: where, and why.</summary>
sealed class InitAssetSystemSetupState(IErrorTrackingNetworkLogger errorTracking, ICheckpointService checkpointService, IAssetLoader assets)
    : AActivityStateChartState
{
    const string Operation = "asset-system-setup";

    protected override void OnDoActivity()
    {
        PerformanceTracker.TrackOperation(Operation, BootState.Operation);
        assets.ExceptionHandler = Report;
        CoreLogger.Log(LoggerGame.Game_Boot, "Asset system setup complete");
        PerformanceTracker.FinishOperation(Operation);
        checkpointService.Checkpoint("AssetSystemInitialized");
        Complete();
    }

    void Report(AssetLoadException failure)
    {
        var requested = string.Join(',', failure.RequestedAssets);
        var loaded = string.Join(',', failure.LoadedAssets ?? []);
        CoreLogger.Warning(
            LoggerGame.Game_Asset,
            $"Requested {failure.RequestedCount} but only loaded {failure.LoadedCount}\nException: {failure.OperationException}\nRequested: {requested}\nLoaded: {loaded}");
        errorTracking.LogMessage($"Failed asset load operation.\nRequested: {requested}\nLoaded: {loaded}");
        errorTracking.LogException(failure);
    }
}

/// <summary>The one long wait of the start.</summary>
sealed class PreloadAssetsState(OfflineModeService offlineMode, ICheckpointService checkpointService) : ALoadingStateChartState
{
    const string Operation = "preload-asset-state";

    protected override IEnumerator Load()
    {
        PerformanceTracker.TrackOperation(Operation, BootState.Operation);
        CoreLogger.Log(LoggerGame.Game_Boot, "Icon factory initialization complete");
        yield return Wait.Until(offlineMode.HasLoadingFinished);
        PerformanceTracker.FinishOperation(Operation);
        checkpointService.Checkpoint("AssetsPreloaded");
    }
}

sealed class InitGameState(INotificationsServiceHandler notifications, ICheckpointService checkpointService) : ALoadingStateChartState
{
    const string Operation = "init-game-state";

    protected override IEnumerator Load()
    {
        PerformanceTracker.TrackOperation(Operation);
        notifications.Initialize();
        CustomTouchInput.SetMultiTouchEnabled(true);
        ShadersService.Init();
        PerformanceTracker.FinishOperation(Operation);
        checkpointService.Checkpoint("GameStateInitialized");
        yield break;
    }
}
