using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.ItemAnimation;
using Quorvel.Simulation;

namespace Quorvel.Tests.Battle;

public sealed class DriverTests
{
    [Fact]
    public void The_battle_advances_in_whole_ticks_and_ends_once_whatever_a_frame_lasts()
    {
        using var game = new BattleGame();
        game.BeginBattle();
        var hub = game.Get<IMessageHubService>();

        // The remainder of a frame is carried over to the next one.
        Assert.Equal([3u, 0u, 1u, 0u, 0u, 1u, 300u], new[] { 0.1f, 0.02f, 0.02f, 0f, 0.02f, 0.02f, 10f }.Select(Play));

        hub.Publish(new BattleMessages.PauseBattleMessage(IsPaused: true));
        Assert.Equal(0u, Play(1));
        hub.Publish(new BattleMessages.PauseBattleMessage(IsPaused: false));
        Assert.Equal(30u, Play(1));

        // The battle ends in the second tick of a long frame, and nothing can change the result afterwards.
        var ends = 0;
        hub.Subscribe<BattleMessages.MatchEndedMessage>(_ => ends++, this);
        hub.Publish(new BattleMessages.SurrenderMessage(game.Frame.Tick, game.Own));
        Assert.Equal(2u, Play(3));
        Assert.Equal(0u, Play(3));
        Assert.Equal(1, ends);

        uint Play(float seconds)
        {
            var before = game.Frame.Tick;
            game.Host.Frame(seconds);
            return game.Frame.Tick - before;
        }
    }

    [Fact]
    public void Several_changes_within_a_frame_are_published_as_one()
    {
        using var game = new BattleGame();
        game.BeginBattle();
        var log = new List<string>();
        var hub = game.Get<IMessageHubService>();
        hub.Subscribe<BattleMessages.PlayerManaChangedMessage>(m => log.Add($"mana {m.NewMana}"), this);
        hub.Subscribe<BattleMessages.UnitsChangedMessage>(m => log.Add($"units {m.UnitSpawned}"), this);
        hub.Subscribe<BattleMessages.UnitCostChangedMessage>(m => log.Add($"cost {m.NewCost}"), this);
        game.RunUntilPlayPhase();
        log.Clear();

        var slots = game.Get<IPositionProvider>().GetUnitPositions(game.Own);
        var match = game.Get<IMatchService>();
        match.SpawnUnit(game.Own, "unit_archer", game.Frame.Tick, slots[0], 0);
        match.SpawnUnit(game.Own, "unit_archer", game.Frame.Tick, slots[1], 0);
        game.Host.Frame(0.1f);
        Assert.Equal(["mana 70", "cost 30", "units True"], log);
    }

    /// <summary>A defeated monster remains for one tick, which may last several frames.</summary>
    [Fact]
    public void A_defeated_monster_drops_its_mana_once()
    {
        using var game = new BattleGame();
        game.BeginBattle();
        var player = SimplePlayer.Practised(1);
        game.Host.RunUntil(
            () =>
            {
                player.Play(game);
                return game.Frame.State.Monsters.Any(monster => ((HealthComponent)monster.Health).NonNegativeValue < 1);
            },
            maxSeconds: 60);
        game.Host.Frame(1 / 60f);
        game.Host.Frame(1 / 60f);
        Assert.Single(ItemAnimationObjectPool.Instance.ActiveObjects, thing => thing.Name == "ManaDrop");
    }

    /// <summary>The actions of an opponent on another device arrive late.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_late_action_has_the_same_outcome_as_a_punctual_one(bool endsIt)
    {
        Assert.Equal(Play(ticksLate: 0), Play(ticksLate: 21));

        (uint Tick, ulong State) Play(int ticksLate)
        {
            using var game = new BattleGame();
            game.BeginBattle();
            game.GoToMainMenu();
            var rival = new PlayerId("Rival");
            game.Get<IMessageHubService>().Subscribe<BattleMessages.MatchContextCreatedMessage>(_ => SetRival(game, rival), rival);
            game.EnterBattle(game.Load("PvPMatchConfig"));
            game.RunUntilPlayPhase();
            Assert.True(game.Get<SimulationController>().UseSimulationBuffer);

            var tick = game.Frame.Tick;
            for (var passed = 0; passed <= 60; passed += 3)
            {
                if (passed == ticksLate && endsIt)
                    game.Get<IMessageHubService>().Publish(new BattleMessages.SurrenderMessage(tick, rival));
                else if (passed == ticksLate)
                    game.Get<IMatchService>().SpawnUnit(rival, "unit_archer", tick, UnitPosition.UndefinedBoardPosition, -1);
                game.Host.Frame(0.1f);
            }

            Assert.Equal(endsIt ? game.Own : null, game.Result?.WinningPlayerId);
            Assert.Equal(endsIt ? 0 : 1, game.Frame.State.Units.Count);
            return (game.Frame.Tick, StateHash.Compute((SimulationState)game.Frame.State));
        }
    }

    static void SetRival(BattleGame game, PlayerId id)
    {
        var match = game.Get<IMatchService>();
        var context = match.GetContext();
        var own = context.OwnPlayer;
        var rival = new MatchPlayer(
            id, "Rival", 0, own.Deck, own.Hero, own.AvailablePowerUps, own.InitialSpellData, own.LadderProgress, own.CriticalDamage, own.WinRate);
        match.SetContext(new MatchContext(own, [own, rival], context.Waves, context.Rules));
    }
}
