using System.Collections;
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

/// <summary>Runs the real game from its first frame, without a window.</summary>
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
    public void Switching_contexts_and_reloading_leave_no_objects_behind()
    {
        int objects = 0;
        for (int start = 0; start < 3; start++)
        {
            // Players who have never won a battle start with one.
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
            // Leave the context before it has finished loading.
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

    [Fact]
    public void The_practice_fight_has_the_music_of_a_battle()
    {
        RunUntilIn("BattleContextScene");
        Go(GameStateEvents.EnterMainMenuState);
        RunUntilIn("MainMenuContextScene");
        game.Step(0.5f);
        Go(GameStateEvents.EnterTutorialIntroState);
        RunUntilIn("IntroCutscene");
        game.Step(2);
        Assert.StartsWith("Battle_BackgroundMusic", AudioSystem.Heard.Last(sound => sound.Group == "Music").Clip);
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
    public void Missing_file_shows_an_alert_that_reloads_the_game(string missing, string named, int complaints = 1)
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
    public void Game_starts_without_its_environment_settings()
    {
        game.Dispose();
        using var assets = new AssetFolder();
        using var bare = StartWithout("resources/Generated/DotEnvConfig.json", assets);
        bare.RunUntil(() => Scenes.Active.Name == "BattleContextScene", maxSeconds: 30);
        Assert.Silent(bare.Errors);
    }

    [Fact]
    public void Missing_match_config_shows_an_alert_in_the_menu()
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
    public void Broken_monster_template_is_logged_once_and_the_battle_continues()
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

    sealed class EndlessLoadingState : AAssetLoadingGameState
    {
        public bool IsCleanedUp { get; private set; }

        protected override IEnumerator Load() { yield return Wait.Until(() => false); }
        protected override void StateLoadingFinished() { }
        protected override IEnumerator Unload() { yield break; }
        protected override void StateUnloadFinished() => IsCleanedUp = true;
    }

    [Fact]
    public void State_that_is_still_loading_when_the_game_ends_is_cleaned_up()
    {
        RunUntilIn("BattleContextScene");
        game.Do(() =>
        {
            var state = Resolve<StateFactory>().Create<EndlessLoadingState>();
            StateChartFactory.Create(editor => editor.Initial().Transition().Target(StateChartHelper.AddState(state, editor))).Start();
            Resolve<GameStateChartModel>().IsEnding = true;
            state.Exit();
            Assert.True(state.IsCleanedUp);
        });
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
