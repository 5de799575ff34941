using Quorvel.Application;
using Quorvel.Assets;
using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Simulation;

namespace Quorvel.Tests.Battle;

/// <summary>Tests entering and leaving battles, also at unfavourable moments.</summary>
public sealed class DoorsOfBattlesTests : IDisposable
{
    readonly BattleGame game = new();

    public DoorsOfBattlesTests()
    {
        game.BeginBattle();
        game.GoToMainMenu();
    }

    public void Dispose() => game.Dispose();

    static bool IsOpen(string view) => Scenes.FindActive(view) is not null;

    [Fact]
    public void The_loading_screen_stays_open_until_the_battle_is_loaded()
    {
        game.Get<BattleInitService>().EnterBattle(game.Load("PvELevel02MatchConfig"));
        game.Host.RunUntil(() => IsOpen("BattleLoadingScreen"), maxSeconds: 5);
        for (var frame = 0; !IsOpen("BattleHudPanel"); frame++)
        {
            Assert.True(IsOpen("BattleLoadingScreen") || game.Get<BattleInitModel>().PlayerIntroductionComplete, $"The loading screen was closed in frame {frame}.");
            Assert.True(frame < 600, "The battle never started.");
            game.Host.Frame(0.02f);
        }

        Assert.Silent(game.Errors);
    }

    [Fact]
    public void A_running_battle_can_be_left_for_another_one()
    {
        // Unlocks power-ups. They and the bot's strategies must not continue in the next duel.
        game.Get<IResourceService>().ModifyResource("trophies", 100);
        for (var duel = 0; duel < 3; duel++)
        {
            var last = Engine.Components.First<SimulationController>();
            game.Get<BattleInitService>().EnterBattle(game.Load("PvPMatchConfig"));
            game.Host.RunUntil(() => Engine.Components.First<SimulationController>() is { } next && next != last, maxSeconds: 20);
            game.BeginBattle();
            game.Host.RunUntil(() => game.Frame.State.GetCurrentWavePhase() == WavePhaseType.NormalMonster, maxSeconds: 60);
            game.Host.Step(5);
        }

        game.GoToMainMenu();
        Assert.False(game.Get<BattleInitModel>().HasConfig());
        Assert.Silent(game.Errors);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(4)]
    [InlineData(12)]
    public void Leaving_a_battle_while_it_loads_returns_to_the_menu(int frames)
    {
        game.Get<BattleInitService>().EnterBattle(game.Load("PvELevel02MatchConfig"));
        for (var i = 0; i < frames; i++)
            game.Host.Frame(0.02f);
        var hub = MainScene.Resolve<IMessageHubService>();
        game.Host.Do(() => hub.Publish(new GameStateMessages.ChangeStateMessage(GameStateEvents.EnterMainMenuState)));
        game.Host.Step(5);
        Assert.Equal("MainMenuContextScene", Scenes.Active.Name);
        game.EnterBattle(game.Load("PvELevel02MatchConfig"));
        game.RunUntilPlayPhase();
    }

    [Fact]
    public void Leaving_a_battle_while_it_loads_shows_no_error()
    {
        // Only one of these moments used to fail: when the boards were loaded, but their scene was already gone.
        for (var frames = 0; frames < 6; frames++)
        {
            game.Get<BattleInitService>().EnterBattle(game.Load("PvELevel02MatchConfig"));
            for (var i = 0; i < frames; i++)
                game.Host.Frame(0.02f);
            game.GoToMainMenu();
            game.Host.Step(4);
            Assert.False(IsOpen("GenericDecisionPopup"), $"A popup was open after leaving the battle in frame {frames}.");
        }
    }

    [Fact]
    public void A_battle_that_cannot_be_loaded_shows_an_error()
    {
        var config = game.Load("PvELevel02MatchConfig");
        config.Waves[0].Monsters = [new() { MonsterInfo = new() { MonsterId = "monster_nobody" }, MonsterAmount = 1 }];
        game.Get<BattleInitService>().EnterBattle(config);
        game.Host.RunUntil(() => IsOpen("GenericDecisionPopup"), maxSeconds: 20);
    }
}
