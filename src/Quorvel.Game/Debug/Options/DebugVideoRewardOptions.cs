using Quorvel.Videos;

namespace Quorvel.Debug;

[DebugCategory("Video")]
public sealed class DebugVideoRewardOptions : DebugCustomOptions<DebugVideoRewardOptions>
{
    /// <summary>If off, the game behaves as if no video were available.</summary>
    [DebugEntry("Videos available", 0)]
    public bool AreVideosAvailable { get => Get<PlaceholderVideoAgent>().IsAvailable; set => Get<PlaceholderVideoAgent>().IsAvailable = value; }

    [DebugEntry("Log Agent Integration Status", 1)]
    public void LogAgentIntegrationStatus() => Get<VideoRewardService>().LogIntegration();
}
