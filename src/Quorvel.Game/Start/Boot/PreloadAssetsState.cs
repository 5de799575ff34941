using System.Collections;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.Performance;

namespace Quorvel.Start;

/// <summary>Waits for the game's data, which takes up most of the start-up.</summary>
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
