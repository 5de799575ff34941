namespace Quorvel.Videos;

/// <summary>A service for rewarded videos. Every operation ends with one of the events.</summary>
public interface IVideoAgent
{
    event Action? Loaded, FailedToLoad, Expired;

    /// <summary>The argument tells whether the video was watched to the end.</summary>
    event Action<bool>? Closed;

    string Description { get; }
    bool IsLoaded { get; }
    void Cache();
    bool CanShow(string placement);
    void Show(string placement);
}
