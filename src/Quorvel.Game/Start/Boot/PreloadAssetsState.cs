using System.Collections;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.Performance;

namespace Quorvel.Start;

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
