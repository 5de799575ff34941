using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Simulation;

namespace Quorvel.Tests.Battle;

/// <summary>Simulates a player who buys units for mana, and merges equal ones.</summary>
/// <param name="secondsBetweenTaps">The average time between two actions.</param>
/// <param name="seesPairs">The probability of noticing that two units can merge.</param>
sealed class SimplePlayer(float secondsBetweenTaps, float seesPairs, int seed)
{
    readonly Random luck = new(seed);
    uint nextTap;

    public static SimplePlayer Beginner(int seed) => new(2.5f, 0.4f, seed);
    public static SimplePlayer Practised(int seed) => new(1, 0.8f, seed);

    public void Play(BattleGame game)
    {
        var frame = game.Frame;
        var own = game.Own;
        var match = game.Get<IMatchService>();
        var battle = game.Get<IBattleSimulationDataProvider>();
        var player = frame.State.GetPlayerEntity(own)!;
        if (frame.Tick < nextTap && frame.Tick > 0)
            return;

        nextTap = frame.Tick + (uint)(secondsBetweenTaps * (0.5f + luck.NextSingle()) * Config.TickRateInHz);
        if (player.PowerUpData.IsValid && frame.State.GetCurrentWavePhase() == WavePhaseType.PowerUpSelection)
        {
            var offers = player.PowerUpData.RandomPowerUpsForWave!;
            match.SelectPowerUp(own, offers[luck.Next(offers.Count)], frame.State.GetCurrentWave(), frame.Tick);
            return;
        }

        if (!frame.State.IsPlayPhase())
            return;

        var units = frame.State.Units.Where(unit => unit.OwnerId == own).ToList();
        var free = battle.GetFreeUnitPositions(frame.State, own);
        if (luck.NextSingle() < seesPairs && (units.Count > 4 || free.Count == 0) && FindPair(units, battle) is var (from, onto))
            match.MergeUnits(own, from.EntityId, from.Position, onto.EntityId, onto.Position, frame.Tick);
        else if (free.Count > 0 && player.GetMana() >= battle.GetUnitSpawnManaCost(player.SpawnedUnitsCount))
            Buy(match, battle, frame, own, free);
        else if (units.Count > 0 && free.Count == 0)
            match.ManaPowerUp(own, units[luck.Next(units.Count)].DefinitionId, frame.Tick);
    }

    static (IReadOnlyUnitEntity From, IReadOnlyUnitEntity Onto)? FindPair(
        List<IReadOnlyUnitEntity> units, IBattleSimulationDataProvider battle)
    {
        foreach (var from in units)
        {
            foreach (var onto in units)
            {
                if (battle.AreUnitsMergeable(from, onto, logError: false))
                    return (from, onto);
            }
        }

        return null;
    }

    void Buy(
        IMatchService match,
        IBattleSimulationDataProvider battle,
        IReadOnlySimulationFrame frame,
        Data.PlayerId own,
        IReadOnlyList<UnitPosition> free)
    {
        var context = battle.GetMatchContext();
        var deck = context.GetPlayer(own)!.Deck;
        if (!context.UseManualPlacement)
        {
            match.SpawnUnit(own, deck[frame.State.GetNextUnitSpawnIndex(own)].DefinitionId, frame.Tick, UnitPosition.UndefinedBoardPosition, -1);
            return;
        }

        var playable = Enumerable.Range(0, deck.Count).Where(index => !battle.IsUnitLocked(deck[index].DefinitionId)).ToList();
        var card = playable[luck.Next(playable.Count)];
        match.SpawnUnit(own, deck[card].DefinitionId, frame.Tick, free[luck.Next(free.Count)], card);
    }
}
