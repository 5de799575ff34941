using Quorvel.Application;
using Quorvel.GameStates;
using Quorvel.Performance;
using Quorvel.StateCharts;

namespace Quorvel.Start;

/// <summary>The start-up. Ends when the game's data and the player's progress have been loaded.</summary>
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
