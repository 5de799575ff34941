using Quorvel.Configuration;
using Quorvel.Core;
using Quorvel.Ui;

namespace Quorvel.Videos;

/// <summary>
/// Stands in for a video service. By default, it plays a built-in clip; with the setting VIDEO_AGENT=none, no video is ever available, which makes the failure messages testable.
/// </summary>
sealed class PlaceholderVideoAgent(IUiService ui, IClock clock, DotEnvConfig? config) : IVideoAgent
{
    const string NoneAvailable = "none";

    /// <summary>Simulates a download, so that the UI's waiting state can be seen.</summary>
    static readonly TimeSpan loadingTime = TimeSpan.FromSeconds(1.5);

    public event Action? Loaded, FailedToLoad;
    public event Action? Expired { add { } remove { } }
    public event Action? ShowFailed { add { } remove { } }
    public event Action<string>? RevenueReceived { add { } remove { } }
    public event Action<bool>? Closed;

    public bool IsAvailable { get; set; } = config?.VideoAgent != NoneAvailable;
    public string Description => IsAvailable ? "our own placeholder clip" : "none";
    public bool IsLoaded { get; private set; }

    public void Cache() => clock.DelaySingleCall(() =>
    {
        IsLoaded = IsAvailable;
        (IsLoaded ? Loaded : FailedToLoad)?.Invoke();
    }, loadingTime);

    public bool CanShow(string placement) => true;

    public void Show(string placement)
    {
        IsLoaded = false;
        ui.Open(new VideoClipPanelUiData(isFinished => Closed?.Invoke(isFinished)));
    }

    public void LogEvent(string name, IReadOnlyDictionary<string, object> parameters) =>
        CoreLogger.Log(LoggerGame.Game_VideoReward, $"{name}: {string.Join(", ", parameters)}");
}
