using Quorvel.Application;
using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.Ladders;
using Quorvel.StateCharts;
using Quorvel.Engine.Tests;

namespace Quorvel.Tests.GameStates;

/// <summary>The real game from its first frame on, without a window.</summary>
public sealed class FlowTests : IDisposable
{
    readonly HeadlessHost game = GameFiles.Start();

    public void Dispose() => game.Dispose();

    void RunUntilIn(string scene) => game.RunUntil(() => Scenes.Active.Name == scene, maxSeconds: 30);

    static string Listed => string.Join(' ', Scenes.Loaded.Select(s => s.Name));

    void Go(IStateChartEvent where) => Go(game, where);

    static void Go(HeadlessHost game, IStateChartEvent where) =>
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
            RunUntilIn("IntroCutscene");
            Go(GameStateEvents.EnterBattleModeState);
            Go(GameStateEvents.EnterMainMenuState);
            RunUntilIn("MainMenuContextScene");
            game.Step(0.5f);
            Assert.Equal(objects, ObjectCount);

            bool isBack = false;
            game.Do(() => Resolve<IApplicationService>().Reload(ReloadReason.Error, () => isBack = true));
            game.RunUntil(() => isBack, maxSeconds: 10);
        }
        var errors = string.Join("\n", game.Errors);
        Assert.True(errors.Length == 0, errors);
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
    [InlineData("matches/PvELevel01MatchConfig.json", "FirstPvEBattleSetupState")]
    [InlineData("battle/board/board_yard.xml", "BattleLoadingState", 3)]
    public void What_cannot_be_loaded_ends_in_an_alert_from_which_one_can_start_again(string missing, string named, int complaints = 1)
    {
        game.Dispose();
        using var assets = new AssetFolder();
        using var broken = StartWithout(missing, assets);
        for (int start = 0; start < 2; start++)
        {
            ExpectAlert(broken, named);
            Assert.Equal(complaints * (start + 1), broken.Errors.Count);
            broken.Touch.Tap("GenericDecisionPopup/Primary");
            broken.RunUntil(() => Scenes.IsLoaded("Boot"), maxSeconds: 10);
        }
    }

    [Fact]
    public void A_build_without_settings_of_its_own_is_still_a_game()
    {
        game.Dispose();
        using var assets = new AssetFolder();
        using var bare = StartWithout("resources/Generated/DotEnvConfig.json", assets);
        bare.RunUntil(() => Scenes.Active.Name == "BattleContextScene", maxSeconds: 30);
        Assert.Silent(bare.Errors);
    }

    [Fact]
    public void A_lost_battle_file_does_not_leave_the_menu_dead()
    {
        game.Dispose();
        using var assets = new AssetFolder();
        using var broken = StartWithout("matches/PvELevel02MatchConfig.json", assets);
        broken.RunUntil(() => Scenes.Active.Name == "BattleContextScene", maxSeconds: 30);
        broken.Do(() => Resolve<IResourceService>().ModifyResource("pve_tokens", Resolve<IPveLadderDataProvider>().GetTokensPerWin()));
        Go(broken, GameStateEvents.EnterMainMenuState);
        broken.RunUntil(() => Scenes.FindActive("UnitRevealPopup") != null, maxSeconds: 30);
        broken.RunUntil(() => Scenes.FindActive("UnitRevealPopup") == null, maxSeconds: 30);
        broken.RunUntil(() => broken.Touch.Find("PveMap/Start02") != null, maxSeconds: 30);
        broken.Step(0.5f);
        broken.Touch.Tap("PveMap/Start02");
        ExpectAlert(broken, "PvELevel02");
    }

    [Fact]
    public void A_broken_figure_is_missing_from_the_picture_and_the_log_tells_it_once()
    {
        game.Dispose();
        using var assets = new AssetFolder();
        Link(GameFiles.Assets, assets.Options.Assets);
        File.Delete(Path.Combine(assets.Options.Assets, "monsters/monster_maggotRegular.xml"));
        assets.Write("monsters/monster_maggotRegular.xml", """<Template><Object name="Maggot"><Nonsense/></Object></Template>""");
        using var broken = HeadlessHost.Start(assets.Options with { Assemblies = [typeof(GameMarker).Assembly] });
        broken.RunUntil(() => Scenes.FindActive("BattleHudPanel") != null, maxSeconds: 30);
        broken.Step(1);
        broken.Touch.Drag("Card1", "UnitSlot0x0");
        broken.Step(15);

        Assert.Single(broken.Errors, error => error.Contains("monster_maggotRegular", StringComparison.Ordinal));
        List<UnitView> units = [];
        Components.All(units);
        Assert.Single(units);
    }

    static HeadlessHost StartWithout(string missing, AssetFolder assets)
    {
        Link(GameFiles.Assets, assets.Options.Assets);
        File.Delete(Path.Combine(assets.Options.Assets, missing));
        return HeadlessHost.Start(assets.Options with { Assemblies = [typeof(GameMarker).Assembly] });
    }

    static void ExpectAlert(HeadlessHost broken, string named)
    {
        broken.RunUntil(() => Scenes.FindActive("GenericDecisionPopup") != null, maxSeconds: 30);
        broken.Step(1);
        List<Text> texts = [];
        Scenes.FindActive("GenericDecisionPopup")!.FindAll(texts);
        Assert.Contains(texts, text => text.Content.Contains(named, StringComparison.Ordinal));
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
