namespace Quorvel.Videos;

/// <summary>A service for rewarded videos. Loading and showing a video each end with one of the events.</summary>
public interface IVideoAgent
{
    event Action? Loaded, FailedToLoad, Expired, ShowFailed;

    /// <summary>The argument tells whether the video was watched to the end.</summary>
    event Action<bool>? Closed;

    /// <summary>The argument is the service's record of what a video has earned.</summary>
    event Action<string>? RevenueReceived;

    string Description { get; }
    bool IsLoaded { get; }
    void Cache();
    bool CanShow(string placement);
    void Show(string placement);

    /// <summary>Reports an event to the service's analytics.</summary>
    void LogEvent(string name, IReadOnlyDictionary<string, object> parameters);
}
