using System.Diagnostics;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Simulation;
using Quorvel.Simulation.Tests;

namespace Quorvel.Bench;

/// <summary>
/// A late battle on one core: 30 heroes of mixed ranks fire splash shots at 100 monsters, including two bosses. Some of the monsters are slowed, and
/// both players have a power-up.
/// </summary>
sealed class BattleFigures
{
    const int Rounds = 11;
    const int TicksPerRound = 900;

    /// <summary>Until the code is fully compiled, as it is for most of the time that a player spends in battles.</summary>
    static readonly TimeSpan warmUp = TimeSpan.FromSeconds(3);

    readonly BattleSimulation simulation;
    SimulationFrame frame;

    BattleFigures()
    {
        var wave = new WaveDefinition("1");
        wave.Update(1, 10, 100, [], 0, [], default, restDuration: 100_000, false);
        var battle = new TestBattle(waves: [wave]);
        battle.AddGraphsOfAFight(GraphPatterns.Splash);
        battle.AddGraph("haste", GraphPatterns.StandingOrder);
        battle.AddGraph("chill", GraphPatterns.TimedEffect, isPassive: true);
        battle.Definitions.GetOrCreate<PowerUpDefinition>("haste").Update(
            0, -1, false, true, [new PowerUpLevel(1, new() { ["attack_speed_buff"] = (Fix64)0.25f })]);

        simulation = battle.CreateSimulation();
        frame = battle.Frame = simulation.CreateInitialFrame();
        foreach (var player in battle.Context.Players)
        {
            battle.GetPlayer(player.Id).AddBehaviors("haste", battle.Data.GetBehaviors("haste"));
            for (var slot = 0; slot < 15; slot++)
                battle.AddUnit(player.Id, slot % 3 == 0 ? "mage" : "archer", slot, mergeRank: 1 + (slot % 7));
            for (var i = 0; i < 50; i++)
            {
                var monster = battle.AddMonster(player.Id, i == 0 ? "boss" : "monster_regular", health: 2_000_000_000, position: i / 60f, speed: 1e-7f);
                if (i % 5 == 0)
                    monster.AddBehaviors("chill", battle.Data.GetBehaviors("chill"));
            }
        }
    }

    public static void Measure()
    {
        var battle = new BattleFigures();
        battle.Play(TicksPerRound);
        var fastest = MeasureRounds(() => battle.Play(TicksPerRound)).Min();
        Console.WriteLine($"battle.speed: {TicksPerRound * (double)Config.TickDuration / fastest.TotalSeconds:F0}");
        Console.WriteLine($"battle.alloc: {battle.MeasureQuietTicks()}");

        battle = new BattleFigures();
        battle.Play(TicksPerRound);
        Console.WriteLine($"rollback.60: {MeasureRounds(battle.PrepareRollback()).Order().ElementAt(Rounds / 2).TotalMilliseconds:F1}");
    }

    /// <summary>Measures processor time, since other programs share the machine.</summary>
    static List<TimeSpan> MeasureRounds(Action play)
    {
        for (var start = Stopwatch.GetTimestamp(); Stopwatch.GetElapsedTime(start) < warmUp;)
            play();
        var rounds = new List<TimeSpan>();
        while (rounds.Count < Rounds)
        {
            var start = Environment.CpuUsage.TotalTime;
            play();
            rounds.Add(Environment.CpuUsage.TotalTime - start);
        }

        return rounds;
    }

    void Play(int ticks)
    {
        for (; ticks > 0; ticks--)
        {
            simulation.Tick(frame, useSimulationBuffer: false).ClearSimulationMessages();
            frame.Tick++;
        }
    }

    /// <summary>The bytes allocated by an average tick without new entities. Shots and hits allocate, as they are new entities, and these settle in their second tick.</summary>
    long MeasureQuietTicks()
    {
        var (bytes, ticks, lastBirth) = (0L, 0, frame.Tick);
        for (var i = 0; i < TicksPerRound; i++)
        {
            var (entities, leaving) = (frame.State.LastEntityId, frame.State.ToBeDestroyed.Count);
            var before = GC.GetAllocatedBytesForCurrentThread();
            Play(1);
            var allocated = GC.GetAllocatedBytesForCurrentThread() - before;
            if (entities != frame.State.LastEntityId)
                lastBirth = frame.Tick;
            if (frame.Tick - lastBirth < 2 || leaving + frame.State.ToBeDestroyed.Count > 0)
                continue;

            bytes += allocated;
            ticks++;
        }

        return bytes / ticks;
    }

    /// <summary>Replays the last two seconds, as after a command that arrived late.</summary>
    Action PrepareRollback()
    {
        var buffer = new RingBuffer(Config.MaxRollBackTicks);
        buffer.Push(frame);
        var end = frame.Tick + (2 * Config.MaxRollBackTicks);
        for (var tick = frame.Tick; tick < end; tick++)
            buffer.Push(new SimulationFrame(tick + 1, simulation.Tick(buffer.Get(tick)!, useSimulationBuffer: true)));

        return () =>
        {
            for (var tick = end - Config.MaxRollBackTicks + 1; tick < end; tick++)
                buffer.Get(tick + 1)!.SetState(simulation.Tick(buffer.Get(tick)!, useSimulationBuffer: true));
            simulation.Tick(buffer.Get(end)!, useSimulationBuffer: true);
        };
    }
}
