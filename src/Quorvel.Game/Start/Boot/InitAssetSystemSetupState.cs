using Quorvel.Assets;
using Quorvel.Core;
using Quorvel.ErrorTracking;
using Quorvel.GameStates;
using Quorvel.Performance;

namespace Quorvel.Start;

/// <summary>From here on, failed asset loads are reported with their cause.</summary>
sealed class InitAssetSystemSetupState(IErrorTrackingNetworkLogger errorTracking, ICheckpointService checkpointService, IAssetLoader assets)
    : AActivityStateChartState
{
    const string Operation = "asset-system-setup";

    protected override void OnDoActivity()
    {
        PerformanceTracker.TrackOperation(Operation);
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
