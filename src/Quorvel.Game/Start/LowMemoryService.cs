using Quorvel.Application;
using Quorvel.Assets;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.ErrorTracking;
using Quorvel.GameStates;

namespace Quorvel.Start;

/// <summary>Frees memory when the system runs low, and reports the memory usage.</summary>
sealed class LowMemoryService(
    IMessageHubService messageHub,
    IAssetLoader assetLoader,
    GameStateChartModel gameState,
    IDateTimeWrapper device,
    IErrorTrackingNetworkLogger errorTracking) : IInitializable, IDisposable
{
    const double CleanMemoryCooldownInSeconds = 30;

    DateTime lastCleanMemoryCallTime = DateTime.MinValue;
    DateTime sessionStartTime;
    int numberOfLowMemCallsInSession;

    public void Initialize()
    {
        sessionStartTime = device.UtcNow;
        App.LowMemory += OnLowMemory;
        messageHub.Subscribe<ApplicationMessages.SimulatedLowMemoryWarningMessage>(_ => OnLowMemory(), this);
    }

    public void Dispose()
    {
        App.LowMemory -= OnLowMemory;
        messageHub.UnsubscribeAll(this);
    }

    void OnLowMemory()
    {
        if ((device.UtcNow - lastCleanMemoryCallTime).TotalSeconds < CleanMemoryCooldownInSeconds) return;
        lastCleanMemoryCallTime = device.UtcNow;
        numberOfLowMemCallsInSession++;

        List<string> report =
        [
            $"Low mem warning: in GameState: {gameState.ActiveGameContextState}",
            $"Low mem warning: count in Session: {numberOfLowMemCallsInSession}",
            FormattableString.Invariant($"Low mem warning: Session Length in min: {(device.UtcNow - sessionStartTime).TotalMinutes}"),
            $"Low mem warning: sysInfoMem: {App.Info.MemoryMb}",
            .. DescribeMemory(),
        ];
        messageHub.Publish(new ApplicationMessages.MemoryReductionRequestedMessage());
        // In a battle, every loaded asset may be needed at any moment.
        if (gameState.ActiveGameContextState == GameContext.MainMenu)
        {
            assetLoader.UnloadAllUnusedAssets();
            AssetSystem.UnloadUnreferenced();
            GC.Collect();
            report.Add("Low memory warning - resource Unload Unused was called");
            report.AddRange(DescribeMemory().Select(static line => "AC: " + line));
        }
        foreach (string line in report)
        {
            errorTracking.LogMessage(line);
            CoreLogger.Warning(LoggerGame.Game_Error, line);
        }
        errorTracking.LogException(new InsufficientMemoryException("Low memory warning"));
    }

    static string[] DescribeMemory() =>
    [
        $"- Reserved: {ToMegabytes(Diagnostics.ReservedBytes)}",
        $"- Allocated: {ToMegabytes(Diagnostics.AllocatedBytes)}",
        $"- Reserved but not allocated: {ToMegabytes(Diagnostics.ReservedBytes - Diagnostics.AllocatedBytes)}",
    ];

    static string ToMegabytes(long bytes) => $"{bytes / 1_000_000} MB";
}

public sealed class MemoryHandlingInstaller : Installer
{
    public override void InstallBindings(Binder b) => b.Bind<LowMemoryService>().ToInterfaces();
}
