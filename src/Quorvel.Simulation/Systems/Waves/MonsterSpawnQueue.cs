using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>One monster that a player is to get, or the wave's usual one under its placeholder.</summary>
/// <param name="RespawnOnEnemy">Once defeated, it visits the rival.</param>
public readonly record struct MonsterSpawnData(string MonsterDefinitionId, bool RespawnOnEnemy);

/// <summary>One monster that every player gets at that tick.</summary>
/// <param name="OriginalWave">The wave that sends it.</param>
public readonly record struct QueuedMonsterSpawn(uint Tick, MonsterDefinition Monster, int BaseHealth, byte PathId, uint OriginalWave);

/// <summary>The monsters of the waves, in the order of their time. Those that are late come in a later phase; none is forgotten.</summary>
public sealed class MonsterSpawnQueue : ICopyable<MonsterSpawnQueue>
{
    readonly List<QueuedMonsterSpawn> spawns = [];

    public bool IsEmpty => spawns.Count == 0;

    /// <summary>Call <see cref="Sort"/> after the last one.</summary>
    public void AddUnsorted(QueuedMonsterSpawn spawn) => spawns.Add(spawn);

    /// <summary>Monsters of one tick keep their order: it decides their ids on every machine.</summary>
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
