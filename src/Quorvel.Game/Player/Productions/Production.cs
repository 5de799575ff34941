using System.Globalization;
using Quorvel.Core;

namespace Quorvel.Productions;

/// <summary>A job in one of its owner's slots. It stores only its start and duration; its progress follows from the game's clock.</summary>
public sealed class Production(long id, string sourceId, int sourceSlotIndex, DateTime startedAt, TimeSpan duration) : ISeedProvider
{
    /// <summary>Shared by all productions without a server-assigned ID.</summary>
    const long LocalId = -1;

    public Production(string sourceId, int sourceSlotIndex, DateTime startedAt, TimeSpan duration)
        : this(LocalId, sourceId, sourceSlotIndex, startedAt, duration)
    {
    }

    public long Id { get; } = id;
    public string SourceId { get; } = sourceId;
    public int SourceSlotIndex { get; } = sourceSlotIndex;
    public DateTime StartedAt { get; } = startedAt;
    public TimeSpan Duration { get; set; } = duration;
    public DateTime EndsAt => StartedAt + Duration;
    public double DurationInSeconds => Duration.TotalSeconds;

    public void IncreaseDuration(TimeSpan duration) => Duration += duration;

    /// <summary>Uses whole seconds like the save file, so that a production yields the same result after a restart.</summary>
    public long GetRandomSeed() => unchecked(StartedAt.ToEpochSeconds() + PseudoRandom.GetSeedFromString(SourceId));

    public override string ToString() => string.Create(
        CultureInfo.InvariantCulture,
        $"SourceId: {SourceId}, SourceSlotIndex: {SourceSlotIndex}, StartedAt: {StartedAt}, Duration: {Duration}");
}
