using System.Globalization;
using Quorvel.Core;

namespace Quorvel.Productions;

/// <summary>A job that its owner runs in one of its slots. It only knows when it began: how far it is, the game's clock tells.</summary>
public sealed class Production(long id, string sourceId, int sourceSlotIndex, DateTime startedAt, TimeSpan duration) : ISeedProvider
{
    /// <summary>Stands for all productions that no server has numbered.</summary>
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

    /// <summary>Whole seconds, as the save file keeps them: what a production yields is the same after a restart.</summary>
    public long GetRandomSeed() => unchecked(StartedAt.ToEpochSeconds() + PseudoRandom.GetSeedFromString(SourceId));

    public override string ToString() => string.Create(
        CultureInfo.InvariantCulture,
        $"SourceId: {SourceId}, SourceSlotIndex: {SourceSlotIndex}, StartedAt: {StartedAt}, Duration: {Duration}");
}
