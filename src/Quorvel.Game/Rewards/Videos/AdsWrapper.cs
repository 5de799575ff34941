using Quorvel.Core;
using Quorvel.Records;

namespace Quorvel.Videos;

/// <summary>The only access to the video service. It loads and plays one video at a time, for any placement.</summary>
public sealed class AdsWrapper(IVideoAgent agent, IMessageHubService messageHub) : IDisposable
{
    static readonly LocalLogger logger = new(LoggerGame.Game_VideoReward);

    string lastPlacement = "";
    bool isAgentInitialized;

    public bool IsDownloadingVideo { get; private set; }
    public bool HasDownloadedVideo => agent.IsLoaded;

    public void Initialize()
    {
        if (isAgentInitialized)
        {
            logger.Log("The video agent is already initialized.");
            return;
        }
        agent.Loaded += OnLoaded;
        agent.FailedToLoad += OnFailedToLoad;
        agent.Expired += OnExpired;
        agent.Closed += OnClosed;
        agent.ShowFailed += OnShowFailed;
        agent.RevenueReceived += OnRevenueReceived;
        isAgentInitialized = true;
        LogIntegration();
    }

    public void Dispose()
    {
        agent.Loaded -= OnLoaded;
        agent.FailedToLoad -= OnFailedToLoad;
        agent.Expired -= OnExpired;
        agent.Closed -= OnClosed;
        agent.ShowFailed -= OnShowFailed;
        agent.RevenueReceived -= OnRevenueReceived;
        isAgentInitialized = false;
    }

    public void RequestVideo()
    {
        if (IsDownloadingVideo || HasDownloadedVideo)
            return;
        logger.Log("Loading a rewarded video");
        IsDownloadingVideo = true;
        agent.Cache();
    }

    /// <param name="error">A message for the player; empty on success.</param>
    public bool TryPlayVideo(string placement, out string error)
    {
        error = !isAgentInitialized ? "Agent is not initialized."
            : !agent.IsLoaded ? "No video loaded."
            : !agent.CanShow(placement) ? "Video is loaded but it cannot be shown. Did you claim all your rewards for today?"
            : "";
        if (error.Length > 0)
            return false;
        logger.Log($"Showing the video for {placement}");
        lastPlacement = placement;
        agent.Show(placement);
        return true;
    }

    public void FailCurrentVideo(VideoRewardError error) => messageHub.Publish(new VideoRewardMessages.VideoFailed(lastPlacement, error));

    public void LogIntegration() =>
        logger.Info($"Video agent: {agent.Description}, initialized: {isAgentInitialized}, loaded: {agent.IsLoaded}, loading: {IsDownloadingVideo}");

    void OnLoaded()
    {
        logger.Log("Video loaded");
        IsDownloadingVideo = false;
        messageHub.Publish(new VideoRewardMessages.VideoLoaded());
    }

    void OnFailedToLoad()
    {
        IsDownloadingVideo = false;
        FailCurrentVideo(VideoRewardError.VideoFailedToLoad);
    }

    void OnExpired()
    {
        IsDownloadingVideo = false;
        FailCurrentVideo(VideoRewardError.VideoExpired);
    }

    void OnClosed(bool isFinished)
    {
        agent.LogEvent("potential_rewarded_shown", new Dictionary<string, object> { ["placement"] = lastPlacement, ["finished"] = isFinished ? 1 : 0 });
        logger.Log($"Video closed, finished: {isFinished}");
        if (isFinished)
            messageHub.Publish(new VideoRewardMessages.VideoFinished(lastPlacement));
        else
            FailCurrentVideo(VideoRewardError.VideoAborted);
    }

    static void OnShowFailed() => logger.Log("The video could not be shown");
    static void OnRevenueReceived(string record) => logger.Log($"Revenue received: {record}");
}
