using Quorvel.Core;

namespace Quorvel.TrophyEvents;

/// <summary>The event as it stands, or the pause before the next one.</summary>
public sealed class TrophyEventState(long currentProgress, bool isActive, DateTime endsAt, bool lastRewardClaimed, long lastProgress)
{
    /// <summary>Trophies won since the event began.</summary>
    public long CurrentProgress { get; set; } = currentProgress;
    public bool IsActive { get; set; } = isActive;

    /// <summary>During the pause: when the next event may begin.</summary>
    public DateTime EndsAt { get; set; } = endsAt;
    public bool LastRewardClaimed { get; set; } = lastRewardClaimed;

    /// <summary>During the event: the progress before the latest gain, from which the bar climbs. After it: what the prize is measured by.</summary>
    public long LastProgress { get; set; } = lastProgress;
}

public sealed class TrophyEventModel
{
    /// <summary>None before the game's start has made or restored it.</summary>
    public TrophyEventState? State { get; private set; }

    public bool HasData => State is not null;

    public void SetState(TrophyEventState state) => State = state;
}

public static class TrophyEventMessages
{
    public sealed record TrophyEventUpdated : IMessage;
}
