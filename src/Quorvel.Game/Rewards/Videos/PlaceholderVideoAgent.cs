using Quorvel.Configuration;
using Quorvel.Core;
using Quorvel.Ui;

namespace Quorvel.Videos;

/// <summary>
/// There is no video service on this platform. A clip of our own stands in, which says so; or none is ever available, which is how the
/// messages about failures can be seen. Either is chosen by the setting VIDEO_AGENT.
/// </summary>
sealed class PlaceholderVideoAgent(IUiService ui, IClock clock, IDateTimeProvider time, DotEnvConfig? config) : IVideoAgent
{
    const string NoneAvailable = "none";

    /// <summary>So that one sees what waiting for a film looks like.</summary>
    static readonly TimeSpan loadingTime = TimeSpan.FromSeconds(1.5);

    public event Action? Loaded, FailedToLoad;
    public event Action? Expired { add { } remove { } }
    public event Action<bool>? Closed;

    public bool IsAvailable { get; set; } = config?.VideoAgent != NoneAvailable;
    public string Description => IsAvailable ? "our own placeholder clip" : "none";
    public bool IsLoaded { get; private set; }

    public void Cache() => clock.DelaySingleCall(() =>
    {
        IsLoaded = IsAvailable;
        (IsLoaded ? Loaded : FailedToLoad)?.Invoke();
    }, time.UtcNow + loadingTime);

    public bool CanShow(string placement) => true;

    public void Show(string placement)
    {
        IsLoaded = false;
        ui.Open(new VideoClipPanelUiData(isFinished => Closed?.Invoke(isFinished)));
    }
}
