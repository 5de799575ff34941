using System.Globalization;
using Quorvel.Application;
using Quorvel.Engine;

namespace Quorvel.GameStates;

/// <summary>Samples the allocated memory and the current context once a second, and writes them to a file when the app quits.</summary>
public sealed class SimpleMemorySampler : Component
{
    const float SampleIntervalInSeconds = 1;

    [Authored] bool isSamplerEnabled;

    [Inject] readonly GameStateChartModel gameStateChartModel = null!;

    readonly List<(GameContext Context, float Megabytes)> samples = [];

    protected override void OnStart()
    {
        if (!isSamplerEnabled)
            return;
        App.Quitting += WriteReport;
        StartRoutine(Sample());
    }

    protected override void OnDestroyed() => App.Quitting -= WriteReport;

    IEnumerator<object?> Sample()
    {
        while (true)
        {
            yield return Wait.Seconds(SampleIntervalInSeconds);
            samples.Add((gameStateChartModel.ActiveGameContextState, Diagnostics.AllocatedBytes / (1024f * 1024)));
        }
    }

    void WriteReport()
    {
        string folder = Path.Combine(App.DataPath, nameof(SimpleMemorySampler));
        Directory.CreateDirectory(folder);
        File.WriteAllLines(
            Path.Combine(folder, $"Report_{Time.UtcNow.ToFileTimeUtc()}.csv"),
            samples.Select((sample, i) => string.Create(CultureInfo.InvariantCulture, $"{(int)sample.Context};{i + 1};{sample.Megabytes}")));
    }
}
