using Quorvel.Videos;

namespace Quorvel.Debug;

[DebugCategory("Video")]
public sealed class DebugVideoRewardOptions : DebugCustomOptions<DebugVideoRewardOptions>
{
    /// <summary>Off: none can be had, as on a day without any.</summary>
    [DebugEntry("Videos available", 0)]
    public bool AreVideosAvailable { get => Get<PlaceholderVideoAgent>().IsAvailable; set => Get<PlaceholderVideoAgent>().IsAvailable = value; }

    [DebugEntry("Log Agent Integration Status", 1)]
    public void LogAgentIntegrationStatus() => Get<VideoRewardService>().LogIntegration();
}
