using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>A monster queued for one player, or <see cref="BehaviorConstants.DefaultMonsterPlaceholder"/> for the default monster.</summary>
/// <param name="RespawnOnEnemy">Whether the monster is sent to the opponent when it is killed.</param>
public readonly record struct MonsterSpawnData(string MonsterDefinitionId, bool RespawnOnEnemy);

/// <summary>A monster that spawns for every player in this tick.</summary>
/// <param name="OriginalWave">The wave that it belongs to.</param>
public readonly record struct QueuedMonsterSpawn(uint Tick, MonsterDefinition Monster, int BaseHealth, byte PathId, uint OriginalWave);

/// <summary>The monsters of the waves, ordered by tick. Those that are not due before their phase ends spawn in a later phase.</summary>
public sealed class MonsterSpawnQueue : ICopyable<MonsterSpawnQueue>
{
    readonly List<QueuedMonsterSpawn> spawns = [];

    public bool IsEmpty => spawns.Count == 0;

    /// <summary>Call <see cref="Sort"/> after adding the last one.</summary>
    public void AddUnsorted(QueuedMonsterSpawn spawn) => spawns.Add(spawn);

    /// <summary>Stable, because the order within a tick determines the monsters' ids and must be the same on every machine.</summary>
    public void Sort() => InPlaceStableSort<QueuedMonsterSpawn>.Sort(spawns, static (left, right) => left.Tick.CompareTo(right.Tick));

    public bool TryDequeue(uint tick, out QueuedMonsterSpawn spawn)
    {
        if (spawns.Count == 0 || spawns[0].Tick > tick)
        {
            spawn = default;
            return false;
        }

        spawn = spawns[0];
        spawns.RemoveAt(0);
        return true;
    }

    public MonsterSpawnQueue Copy()
    {
        var copy = new MonsterSpawnQueue();
        copy.spawns.AddRange(spawns);
        return copy;
    }
}
