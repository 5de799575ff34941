using Quorvel.Engine;

namespace Quorvel.Leaderboards;

/// <summary>The rivals of a game without others. There are at least a hundred, so that every list is full.</summary>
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

        /// <summary>Without a valid one the name decides.</summary>
        [Authored] public int PortraitId { get; private set; } = -1;
    }
}
