using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Engine.Tests;
using Quorvel.GameStates;
using Quorvel.StateCharts;

namespace Quorvel.Tests.GameStates;

/// <summary>The real game from its first frame on, without a window.</summary>
public sealed class FlowTests : IDisposable
{
    readonly HeadlessHost game = GameFiles.Start();

    public void Dispose() => game.Dispose();

    void RunUntilIn(string scene) => game.RunUntil(() => Scenes.Active.Name == scene, maxSeconds: 30);

    static string Listed => string.Join(' ', Scenes.Loaded.Select(s => s.Name));

    void Go(IStateChartEvent where) =>
        game.Do(() => Resolve<IMessageHubService>().Publish(new GameStateMessages.ChangeStateMessage(where)));

    [Fact]
    public void The_game_moves_between_its_places_and_begins_anew_without_leaving_anything_behind()
    {
        int objects = 0;
        for (int start = 0; start < 3; start++)
        {
            // Whoever has never won a battle begins with one.
            RunUntilIn("BattleContextScene");
            game.Step(0.5f);
            Assert.Equal("MainScene UiRootScene BattleContextScene", Listed);
            Assert.Equal(GameContext.FirstBattle, Resolve<GameStateChartModel>().ActiveGameContextState);

            Go(GameStateEvents.EnterMainMenuState);
            RunUntilIn("MainMenuContextScene");
            game.Step(0.5f);
            if (start == 0)
                objects = ObjectCount;
            Assert.Equal(objects, ObjectCount);

            Go(GameStateEvents.EnterTutorialIntroState);
            // He may want to leave before all of it is there.
            RunUntilIn("TutorialIntroContextScene");
            Go(GameStateEvents.EnterBattleModeState);
            Go(GameStateEvents.EnterMainMenuState);
            RunUntilIn("MainMenuContextScene");
            game.Step(0.5f);
            Assert.Equal(objects, ObjectCount);

            bool isBack = false;
            game.Do(() => Resolve<IApplicationService>().Reload(ReloadReason.Error, () => isBack = true));
            game.RunUntil(() => isBack, maxSeconds: 10);
        }
        Assert.Empty(GameFiles.ErrorsOf(game));
    }

    static T Resolve<T>() where T : class => Scenes.Active.Container!.Resolve<T>();

    static int ObjectCount
    {
        get
        {
            List<Transform> all = [];
            Components.All(all, inactive: true);
            return all.Count;
        }
    }

    [Theory]
    [InlineData("gamedesign/Offline_GameDesignResponse.json", "game design")]
    [InlineData("scenes/BattleContextScene.xml", "BattleContextState")]
    public void What_cannot_be_loaded_ends_in_an_alert_from_which_one_can_start_again(string missing, string named)
    {
        game.Dispose();
        using var assets = new AssetFolder();
        Link(GameFiles.Assets, assets.Options.Assets);
        File.Delete(Path.Combine(assets.Options.Assets, missing));
        using var broken = HeadlessHost.Start(assets.Options with { Assemblies = [typeof(GameMarker).Assembly] });

        for (int start = 0; start < 2; start++)
        {
            broken.RunUntil(() => Scenes.FindActive("GenericDecisionPopup") != null, maxSeconds: 30);
            broken.Step(1);
            List<Text> texts = [];
            Scenes.FindActive("GenericDecisionPopup")!.FindAll(texts);
            Assert.Contains(texts, text => text.Content.Contains(named, StringComparison.Ordinal));
            Assert.Single(GameFiles.ErrorsOf(broken).Skip(start));
            broken.Touch.Tap("GenericDecisionPopup/Primary");
            broken.RunUntil(() => Scenes.IsLoaded("Boot"), maxSeconds: 10);
        }
    }

    static void Link(string from, string to)
    {
        foreach (string file in Directory.GetFiles(from, "*", SearchOption.AllDirectories))
        {
            string link = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(link)!);
            File.Delete(link);
            File.CreateSymbolicLink(link, file);
        }
    }
}
