using Quorvel.Engine;

namespace Quorvel.Leaderboards;

/// <summary>Made-up players for the leaderboards. There are at least 100, enough to fill a list.</summary>
public sealed class FakeRankingData : ConfigAsset
{
    [Authored] public List<Entry> Entries { get; private set; } = [];

    [AuthoredType("FakeRankingEntry")]
    public sealed class Entry
    {
        [Authored] public string Name { get; private set; } = "";
        [Authored] public long Trophies { get; private set; }

        /// <summary>In percent.</summary>
        [Authored] public int CriticalDamage { get; private set; }

        /// <summary>If invalid, a portrait is chosen based on the name.</summary>
        [Authored] public int PortraitId { get; private set; } = -1;
    }
}
