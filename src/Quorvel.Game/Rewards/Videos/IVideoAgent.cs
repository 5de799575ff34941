namespace Quorvel.Videos;

/// <summary>A service that brings films. Whatever it does ends in one of the events.</summary>
public interface IVideoAgent
{
    event Action? Loaded, FailedToLoad, Expired;

    /// <summary>Whether it was watched to the end.</summary>
    event Action<bool>? Closed;

    string Description { get; }
    bool IsLoaded { get; }
    void Cache();
    bool CanShow(string placement);
    void Show(string placement);
}
