using Quorvel.Application;
using Quorvel.Assets;
using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Simulation;

namespace Quorvel.Tests.Battle;

/// <summary>How players, tools and tutorials come into a battle and out of it, also at the wrong moment.</summary>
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
    public void The_loading_screen_stays_from_the_menu_until_the_whole_battle_is_there()
    {
        game.Get<BattleInitService>().EnterBattle(game.Load("PvELevel02MatchConfig"));
        game.Host.RunUntil(() => IsOpen("BattleLoadingScreen"), maxSeconds: 5);
        for (var frame = 0; !IsOpen("BattleHudPanel"); frame++)
        {
            Assert.True(IsOpen("BattleLoadingScreen") || game.Get<BattleInitModel>().PlayerIntroductionComplete, $"Gone in frame {frame}.");
            Assert.True(frame < 600, "The battle never comes.");
            game.Host.Frame(0.02f);
        }

        Assert.Silent(game.Errors);
    }

    [Fact]
    public void Another_battle_may_take_the_place_of_one_that_goes_on()
    {
        // Power-ups and a bot whose thoughts must not live on.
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
    public void Who_changes_his_mind_while_a_battle_loads_comes_back_to_the_menu(int frames)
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
    public void Who_has_left_a_battle_does_not_hear_how_its_loading_ended()
    {
        // Only one of these moments was bad: when the boards were there, and their place was not any more.
        for (var frames = 0; frames < 6; frames++)
        {
            game.Get<BattleInitService>().EnterBattle(game.Load("PvELevel02MatchConfig"));
            for (var i = 0; i < frames; i++)
                game.Host.Frame(0.02f);
            game.GoToMainMenu();
            game.Host.Step(4);
            Assert.False(IsOpen("GenericDecisionPopup"), $"After {frames} frames.");
        }
    }

    [Fact]
    public void A_battle_that_cannot_be_put_together_says_so_instead_of_loading_for_ever()
    {
        var config = game.Load("PvELevel02MatchConfig");
        config.Waves[0].Monsters = [new() { MonsterInfo = new() { MonsterId = "monster_nobody" }, MonsterAmount = 1 }];
        game.Get<BattleInitService>().EnterBattle(config);
        game.Host.RunUntil(() => IsOpen("GenericDecisionPopup"), maxSeconds: 20);
    }
}
