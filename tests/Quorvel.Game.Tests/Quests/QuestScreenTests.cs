using System.Numerics;
using Quorvel.Application;
using Quorvel.Assets;
using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Data.Tasks;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Quests;
using Quorvel.SeasonPass;
using Quorvel.StatusIndicators;
using Quorvel.Ui;

namespace Quorvel.Tests.Quests;

/// <summary>Tests the quests through the UI.</summary>
public sealed class QuestScreenTests : IDisposable
{
    readonly HeadlessHost game = GameFiles.EnterMenu();

    public void Dispose() => game.Dispose();

    static T Resolve<T>() where T : class => MainScene.Resolve<T>();
    static long Gold => Resolve<IResourcesDataProvider>().GetResourceAmount("gold");
    static string TextOf(string path) => Scenes.FindActive(path)!.Find<Text>()!.Content;

    /// <summary>Replaces the tasks that were drawn.</summary>
    void Give(params (string Id, long Progress, bool IsPremium)[] tasks)
    {
        var definitions = Resolve<IGameDefinitionDataProvider>();
        game.Do(() => Resolve<IResourceService>().ModifyResource("trophies", 100));
        game.Step(1.5f);
        game.Do(() =>
        {
            // The trophies have also unlocked an arena and drawn new tasks.
            Resolve<IUiService>().CloseUi(UiViews.Catalogue.CollectRewardsPopup);
            Resolve<IStatusIndicatorService>().RemoveIndicator(IndicatorContext.QuestsDaily, StatusIndicatorVO.UnspecifiedId);
            Resolve<ITaskPoolService>().ClearTasks();
            Resolve<ITaskPoolService>().InitState([.. tasks.Select(task =>
            {
                var definition = definitions.Get<TaskPoolEntryDefinition>(task.Id);
                var state = task.Progress < definition.Task!.Amount ? TaskState.Active : TaskState.Collectable;
                return new PoolTaskVO(definition) { IsPremium = task.IsPremium, Progress = { [task.Id] = new(task.Progress, state) } };
            })]);
        });
    }

    void Open(QuestsTabType tab)
    {
        game.Do(() => Resolve<IUiService>().Open(new QuestPopupData(tab)));
        game.RunUntil(() => Scenes.FindActive("QuestsPanel") is not null, 5);
        game.Step(0.5f);
    }

    static List<string> Rows()
    {
        List<QuestTaskItemView> rows = [];
        Scenes.FindActive("QuestsPanel")!.FindAll(rows);
        return [.. rows.Select(row => string.Join(' ', Texts(row.Transform.Find("Body")!.Owner)))];
    }

    static IEnumerable<string> Texts(SceneObject part)
    {
        List<Text> texts = [];
        part.FindAll(texts);
        return texts.Select(text => text.Content);
    }

    [Fact]
    public void Collectable_tasks_come_first_and_those_for_the_season_pass_last()
    {
        Resolve<ISeasonPassPremiumLadderService>().SetSeasonPassBought(false);
        Give(("dq_win", 1, false), ("dq_merge", 20, false), ("dq_powerUp", 6, true), ("dq_kill", 100, false));
        Open(QuestsTabType.Daily);

        Assert.Equal(
            ["Chase off 100 pests Collect !", "Merge 25 heroes 20/25", "Win 2 battles 1/2", "Pick 6 power-ups To the season pass"], Rows());
    }

    [Fact]
    public void Tasks_for_the_season_pass_are_locked_and_lead_to_it_until_it_is_bought()
    {
        var pass = Resolve<ISeasonPassPremiumLadderService>();
        pass.SetSeasonPassBought(false);
        Give(("dq_win", 1, true));
        Open(QuestsTabType.Daily);
        Assert.NotNull(game.Touch.Find("QuestsPanel/Daily/Task/Reward/Lock"));
        Input.Script.Tap("QuestsPanel/Daily/Task/GetPass");
        game.RunUntil(() => Scenes.FindActive("SeasonPassBuyPopUp") is not null, 5);

        game.Do(() => pass.SetSeasonPassBought(true));
        game.Step(0.1f);
        Assert.Equal((null, null), (game.Touch.Find("QuestsPanel/Daily/Task/Reward/Lock"), game.Touch.Find("QuestsPanel/Daily/Task/GetPass")));
    }

    [Fact]
    public void Collecting_a_task_pays_its_reward_and_updates_list_and_badge()
    {
        Give(("dq_win", 1, false), ("dq_kill", 100, false), ("dq_merge", 25, false));
        Assert.Equal("2", TextOf("BattleTabPanel/Quests/Badge"));
        Open(QuestsTabType.Daily);
        var before = Gold;

        Input.Script.Tap("QuestsPanel/Daily/Collect");
        game.Step(2);

        Assert.Equal(before + 60, Gold);
        Assert.Equal("!", TextOf("BattleTabPanel/Quests/Badge"));
        Assert.Equal(["Merge 25 heroes Collect !", "Win 2 battles 1/2"], Rows());
        Assert.Silent(game.Errors);
    }

    [Fact]
    public void A_locked_tab_shows_the_missing_trophies()
    {
        Open(QuestsTabType.Seasonal);

        Assert.Empty(Rows());
        Assert.Equal("0/100", TextOf("QuestsPanel/Popup/Seasonal/Locked/Trophies"));
    }

    [Fact]
    public void A_quick_swipe_moves_to_the_next_career_stage()
    {
        Open(QuestsTabType.Career);
        Assert.Null(game.Touch.Find("QuestsPanel/Career/Other"));
        Assert.Equal(Loca.GetQuestlineStoryStart("career_quest_stage_1"), TextOf("QuestsPanel/Popup/Career/Window/Rows/Story"));
        var finger = game.Touch.PointOf("QuestsPanel/Career/Stages", mayBeCovered: true);
        game.Touch.Drag(finger, finger - new Vector2(300, 0), seconds: 0.2f);
        game.Step(1);
        Assert.NotNull(game.Touch.Find("QuestsPanel/Career/Other"));
        Assert.Null(game.Touch.Find("QuestsPanel/Career/Story"));
    }

    [Fact]
    public void Only_completed_tasks_get_a_toast()
    {
        Give(("dq_win", 1, false), ("dq_merge", 20, false));
        game.Do(() =>
        {
            var stats = Battles.NewStats();
            stats.AddUnitMerge("unit_archer", "unit_archer");
            Battles.End(stats);
        });
        game.Step(1);

        Assert.Equal("Win 2 battles", TextOf("QuestToaster/Card/Task/Body/Description"));
        game.Step(4);
        Assert.Null(Scenes.FindActive("QuestToaster/Card"));
        Assert.Empty(Resolve<IQuestService>().GetNewQuestProgress());
    }

    [Fact]
    public void A_toast_for_a_season_pass_task_shows_its_ticket()
    {
        Give(("dq_win", 1, true));
        game.Do(() => Battles.End(Battles.NewStats()));
        game.Step(1);

        Assert.NotNull(Scenes.FindActive("QuestToaster/Card/Task/Ticket"));
    }

    [Fact]
    public void A_toast_dismissed_while_sliding_in_does_not_return_or_block_the_next_one()
    {
        Give(("dq_win", 1, false), ("dq_play", 3, false));
        game.Do(() => Battles.End(Battles.NewStats()));
        game.RunUntil(() => Scenes.FindActive("QuestToaster/Card") is not null, 2);
        Assert.Equal("Win 2 battles", TextOf("QuestToaster/Card/Task/Body/Description"));

        SendAway();
        game.Step(0.15f);
        Assert.Null(Scenes.FindActive("QuestToaster/Card"));
        game.Step(0.1f);
        Assert.Equal("Fight 4 battles", TextOf("QuestToaster/Card/Task/Body/Description"));

        SendAway();
        game.Step(1);
        Assert.Null(Scenes.FindActive("QuestToaster/Card"));

        void SendAway() => game.Do(Scenes.FindActive("QuestToaster")!.Get<MainMenuQuestToasterPresenter>()!.Dismiss);
    }

    [Theory]
    [InlineData("TutorialPanel"), InlineData("UnitUpgradedPopup"), InlineData("HeroUpgradedPopup")]
    [InlineData("LootBoxOpeningOverviewPanel"), InlineData("UnitRevealPopup"), InlineData("UnlockDifficultyUI")]
    public void Toasts_wait_until_a_tutorial_or_a_celebration_is_over(string name)
    {
        Give(("dq_win", 1, false));
        var ui = Resolve<IUiService>();
        var view = UiViews.Catalogue.Find(name)!;
        game.Do(() => Resolve<ICoroutineService>().StartCoroutine(ui.OpenSample(view, Resolve<IAssetLoader>())));
        game.Do(() => Battles.End(Battles.NewStats()));
        game.Step(1);
        Assert.Null(Scenes.FindActive("QuestToaster/Card"));

        game.Do(() => ui.CloseUi(view));
        game.RunUntil(() => Scenes.FindActive("QuestToaster/Card") is not null, 2);
    }

    [Fact]
    public void The_battle_result_shows_a_chest_first_and_then_all_task_progress()
    {
        Give(("dq_play", 0, true), ("dq_merge", 24, false), ("dq_mana", 0, false));
        game.Do(() => Resolve<IUiService>().CloseUi(UiViews.Catalogue.QuestToaster));
        game.Step(0.5f);
        game.Do(() =>
        {
            var stats = Battles.NewStats();
            stats.AddUnitMerge("unit_archer", "unit_sentry");
            Battles.End(stats, hasWon: false);
            Resolve<IUiService>().OpenUi(UiViews.Catalogue.BattleResultRewardsPanel, new BattleResultUiData(IsWin: false, [], []));
        });
        game.RunUntil(() => Scenes.FindActive("BattleResultRewardsPanel/Quests") is not null, 5);
        game.Step(0.5f);

        List<string> cards = [];
        List<bool> tickets = [];
        for (var i = 0; i < 3; i++)
        {
            cards.Add(string.Join(' ', Texts(Scenes.FindActive("BattleResultRewardsPanel/Quests/Window")!)));
            tickets.Add(Scenes.FindActive("BattleResultRewardsPanel/Quests/Window/Card/Task/Ticket") is not null);
            Input.Script.Tap("BattleResultRewardsPanel/Quests/Next");
            game.Step(1);
        }

        Assert.Equal(["Comfort basket 0/3 today Collect", "Merge 25 heroes Done +1 60", "Fight 4 battles 1/4 +1 x4"], cards);
        Assert.Equal([false, false, true], tickets);
        Assert.Equal("Quests done: 1", TextOf("BattleResultRewardsPanel/Quests/Completed"));
    }
}
