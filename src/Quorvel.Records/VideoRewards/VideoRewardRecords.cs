using Quorvel.Data;

namespace Quorvel.Records;

public enum VideoRewardError
{
    VideoFailedToLoad = 0,
    VideoLoadedButShowFailed = 1,
    VideoAborted = 2,
    VideoExpired = 3,
}

public sealed class VideoRewardDefinitionDto : NakamaDto
{
    public string? DefinitionId;
    public string? Placement;
    public int MaxPerDay;
    public List<PackedDto> Rewards = [];
}

public sealed class VideoRewardStateDto : NakamaDto
{
    public List<PlacementTrackerDto> PlacementTrackers = [];
}

public sealed class PlacementTrackerDto : NakamaDto
{
    public string? Placement;
    public string? VideoRewardDefinitionId;
    public int RewardsClaimed;
    public DateTime ExpirationDate;
}

public sealed class VideoStartedMessage : NakamaMessage
{
    public string? Placement;
    public DateTime ExecutionTime;
}

public sealed class VideoFinishedMessage : NakamaMessage
{
    public string? Placement;
    public string? AdProvider;
}

public sealed class VideoFailedMessage : NakamaMessage
{
    public string? Placement;
    public VideoRewardError Error;
}

public sealed class VideoDismissedMessage : NakamaMessage
{
    public string? Placement;
}
