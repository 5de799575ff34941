using Quorvel.Core;

namespace Quorvel.TrophyEvents;

/// <summary>The state of the current event, or of the pause before the next one.</summary>
public sealed class TrophyEventState(long currentProgress, bool isActive, DateTime endsAt, bool lastRewardClaimed, long lastProgress)
{
    /// <summary>The trophies won since the event started.</summary>
    public long CurrentProgress { get; set; } = currentProgress;
    public bool IsActive { get; set; } = isActive;

    /// <summary>During a pause, when the next event can start.</summary>
    public DateTime EndsAt { get; set; } = endsAt;
    public bool LastRewardClaimed { get; set; } = lastRewardClaimed;

    /// <summary>During an event, the progress before the latest gain. Afterwards, the final progress, which determines the prize.</summary>
    public long LastProgress { get; set; } = lastProgress;
}

public sealed class TrophyEventModel
{
    /// <summary>null until it is created or restored at the start of the game.</summary>
    public TrophyEventState? State { get; private set; }

    public bool HasData => State is not null;

    public void SetState(TrophyEventState state) => State = state;
}

public static class TrophyEventMessages
{
    public sealed record TrophyEventUpdated : IMessage;
}
