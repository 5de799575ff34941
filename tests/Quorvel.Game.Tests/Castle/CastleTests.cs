using System.Numerics;
using Quorvel.Application;
using Quorvel.Castle;
using Quorvel.Core;
using Quorvel.Core.Tests;
using Quorvel.Crafting;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Garrison;
using Quorvel.ItemAnimation;
using Quorvel.GameStates;
using Quorvel.Ladders;
using Quorvel.Rewards;
using Quorvel.Rooms;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.Tests.Castle;

/// <summary>Starts in the castle, with 460 trophies.</summary>
public sealed class CastleTests : IDisposable
{
    readonly HeadlessHost game = GameFiles.EnterMenu();

    public CastleTests()
    {
        game.Do(() => Resolve<IResourceService>().ModifyResource("trophies", 460));
        game.RunUntil(() => IsOpen(UiViews.Catalogue.BattleTabPanel), maxSeconds: 20);
        // The trophies have unlocked a room, to which the camera would move.
        Resolve<IMailBoxService>().RemoveAllMailsOfType<RoomUnlockedMail>();
        Go(MainMenuStateEvents.SwitchToCastleTabStateEvent);
        game.RunUntil(() => Scenes.FindActive("/Castle/Background/Wall") is not null, maxSeconds: 20);
        // Close the views that a new player's menu opens.
        game.Do(() =>
        {
            Resolve<IUiService>().CloseUi(UiViews.Catalogue.PveMap);
            Resolve<IUiService>().CloseUi(UiViews.Catalogue.CollectRewardsPopup);
        });
        game.Step(1);
    }

    static CastleCamera Camera => Components.First<CastleCamera>()!;
    static float Height => Camera.EngineCamera.Transform.Position.Y;

    static T Resolve<T>() where T : class => Scenes.Active.Container!.Resolve<T>();

    void Go(Quorvel.StateCharts.IStateChartEvent to) => game.Do(() => Resolve<IMessageHubService>().Publish(new GameStateMessages.ChangeStateMessage(to)));

    static bool IsOpen(AssetReferenceUiDefinition view) => Resolve<IUiRegistry>().IsUiOpen(view);

    void Tap(string path)
    {
        game.Touch.Tap(path);
        game.Step(1);
    }

    public void Dispose()
    {
        string errors = string.Join('\n', game.Errors);
        game.Dispose();
        Assert.True(errors.Length == 0, errors);
    }

    [Fact]
    public void Dragging_moves_the_camera_which_springs_back_at_the_limits()
    {
        float start = Height;
        var finger = new Vector2(Screen.Width / 2, Screen.Height / 2);
        game.Touch.Drag(finger, finger - new Vector2(0, 120), seconds: 0.3f);
        game.Step(0.3f);
        float dragged = Height;
        Assert.InRange(dragged - start, 0.8f, 1.6f);
        game.Step(1.5f);
        Assert.InRange(Height - dragged, 0.2f, 2);

        for (int i = 0; i < 12; i++)
        {
            game.Touch.Drag(finger, finger - new Vector2(0, 600), seconds: 0.1f);
            game.Step(0.15f);
        }
        Assert.InRange(Height, 14 - Camera.EngineCamera.OrthographicSize + 0.3f, 14);
        game.Step(2);
        Assert.Equal(14 - Camera.EngineCamera.OrthographicSize, Height, 0.05f);
    }

    [Fact]
    public void The_initial_view_shows_all_rooms_between_the_bars_in_any_window_shape()
    {
        foreach (var (width, height) in ((int, int)[])[(720, 1600), (720, 1280), (960, 1280)])
        {
            game.Do(() => Screen.Set(width, height));
            Go(MainMenuStateEvents.SwitchToBattleTabStateEvent);
            game.Step(1);
            Go(MainMenuStateEvents.SwitchToCastleTabStateEvent);
            game.RunUntil(() => Scenes.FindActive("/Castle/Background/Wall") is not null, maxSeconds: 20);
            game.Step(1);
            Assert.InRange(Edge("room_crafting", top: true), height / 2, Bar("TopBar/Bar").Y);
            Assert.InRange(Edge("room_garrison", top: false), Bar("MainMenuBottomBar/Tabs").YMax, height / 2);
        }

        static RectF Bar(string name) => VignetteBackgroundPanelPresenter.GetScreenRectForRect(Scenes.FindActive(name)!.Find<RectTransform>()!);

        static float Edge(string room, bool top)
        {
            var frame = Scenes.FindActive($"/Castle/{room}/Frame/Touch")!.Find<SpriteRenderer>()!.Bounds;
            return Camera.EngineCamera.WorldToScreen(new(0, top ? frame.YMax : frame.Y, 0)).Y;
        }
    }

    [Fact]
    public void Taps_reach_the_frontmost_object()
    {
        game.Do(() => Camera.SetPosition("crafting", animated: false));
        Tap("Castle/Production/Touch");
        Assert.True(IsOpen(UiViews.Catalogue.CraftingRoomPanel));
        float height = Height;
        var middle = new Vector2(Screen.Width / 2, Screen.Height / 2);
        game.Touch.Drag(middle, middle + new Vector2(0, 300));
        game.Step(1);
        Assert.Equal(height, Height);
        game.Do(() => Resolve<IUiService>().CloseUi(UiViews.Catalogue.CraftingRoomPanel));
        game.Step(1);

        // When a spell is finished, the same tap collects it.
        var crafting = Resolve<ICraftingDataProvider>();
        game.Do(() => Resolve<ICraftingService>().StartCrafting(Resolve<IGameDefinitionDataProvider>().Get<SpellDefinition>("spell_petrify"), 2));
        game.UtcNow += TimeSpan.FromMinutes(15);
        Tap("Castle/Production/Touch");
        Assert.Equal((0, 1), crafting.GetCurrentCraftingAmount());
        Assert.False(IsOpen(UiViews.Catalogue.CraftingRoomPanel));
    }

    [Fact]
    public void A_double_tap_that_closes_a_view_does_not_open_the_room_behind_it()
    {
        game.Do(() => Camera.SetPosition("crafting", animated: false));
        var room = game.Touch.PointOf("Castle/Production/Touch");
        game.Do(() => Resolve<IUiService>().Open(new RewardOverviewUiData([SampleRewards.Gold])));
        game.Step(2);
        game.Touch.Tap(room);
        game.Step(0.15f);
        game.Touch.Tap(room);
        game.Step(1);
        Assert.False(IsOpen(UiViews.Catalogue.LootBoxOpeningOverviewPanel));
        Assert.False(IsOpen(UiViews.Catalogue.CraftingRoomPanel));
    }

    [Fact]
    public void Garrison_shows_no_production_time_if_the_clock_is_set_back()
    {
        game.UtcNow -= TimeSpan.FromHours(1);
        game.Do(() => Resolve<IUiService>().OpenUi(UiViews.Catalogue.GarrisonProductionPopup));
        game.Step(1);
        Assert.Equal("00:00:00", game.Touch.Find("GarrisonProductionPopup/Time/Text")!.Get<Text>()!.Content);
    }

    [Fact]
    public void Piles_keep_their_resources_until_they_are_collected()
    {
        long before = Resolve<IResourcesDataProvider>().GetResourceAmount("gold");
        var gold = TargetManager.FindTarget(new(300, 30))!.Get<CastleResourceTarget>()!;
        FillPiles();
        Assert.True(gold.ReadyToCollect);
        Assert.True(Scenes.FindActive("/Castle/Garrison/Full") is not null);

        game.Do(() => Camera.SetPosition("garrison", animated: false));
        Tap("Castle/Gold/Touch");
        Assert.True(IsOpen(UiViews.Catalogue.GarrisonProductionPopup));
        Tap("GarrisonProductionPopup/Collect");
        Assert.False(gold.ReadyToCollect);
        Assert.InRange(Resolve<IResourcesDataProvider>().GetResourceAmount("gold") - before, 100, 500);
        Assert.Null(Scenes.FindActive("/Castle/Garrison/Full"));

        FillPiles();
        // Wait for the reveal of a new hero that was among the rewards.
        game.RunUntil(() => !IsOpen(UiViews.Catalogue.UnitRevealPopup), maxSeconds: 10);
        Tap("Castle/Gold/Touch");
        game.Touch.Back();
        game.Step(1);
        Assert.True(gold.ReadyToCollect, "Closing the screen must not collect the gold.");

        void FillPiles()
        {
            game.UtcNow += TimeSpan.FromHours(8);
            game.Do(() => Resolve<IMessageHubService>().Publish(new CastleMessages.MonsterDied(Camera.Owner)));
            game.Step(2);
        }
    }

    [Fact]
    public void Rewards_without_a_pile_share_one_and_are_logged()
    {
        var arena = Resolve<IArenaLadderDataProvider>().GetMaxProgressArena();
        var made = new GarrisonProductionVO(TimeSpan.FromHours(8));
        made.Add(new(new ResourceReward(new("trophies"), 1, new("trophies", null, null)), 60, 1));
        arena.Update(arena.Name, arena.Level, arena.WinResources, arena.LossResources, arena.GarrisonData with { ProductionVO = made });

        using var log = new LogRecorder();
        game.UtcNow += TimeSpan.FromMinutes(1.5);
        for (int i = 0; i < 2; i++)
        {
            game.Do(() => Resolve<IMessageHubService>().Publish(new CastleMessages.MonsterDied(Camera.Owner)));
            game.Step(2);
        }
        Assert.True(TargetManager.FindTarget(new(123, 96))!.Get<CastleResourceTarget>()!.ReadyToCollect);
        Assert.Single(log.Lines, line => line.EndsWith("Resource trophies is not supported", StringComparison.Ordinal));
    }

    [Fact]
    public void Leaving_during_the_collect_animation_still_collects_the_resources()
    {
        long before = Resolve<IResourcesDataProvider>().GetResourceAmount("gold");
        game.UtcNow += TimeSpan.FromHours(8);
        game.Do(() => Resolve<IMessageHubService>().Publish(new CastleMessages.ResourceCollectRequested()));
        Go(MainMenuStateEvents.SwitchToBattleTabStateEvent);
        game.Step(1);
        Assert.InRange(Resolve<IResourcesDataProvider>().GetResourceAmount("gold") - before, 100, 500);
    }

    [Fact]
    public void Reward_objects_are_pooled_between_visits()
    {
        game.UtcNow += TimeSpan.FromHours(8);
        int first = VisitAgain();
        Assert.InRange(first, 40, 100);
        Assert.Equal(first, VisitAgain());

        // Count only rewards: the numbers of pooled monsters and projectiles are random.
        int VisitAgain()
        {
            Go(MainMenuStateEvents.SwitchToBattleTabStateEvent);
            game.Step(1);
            Go(MainMenuStateEvents.SwitchToCastleTabStateEvent);
            game.Step(2);
            Assert.True(TargetManager.FindTarget(new(300, 30))!.Get<CastleResourceTarget>()!.Full);
            Go(MainMenuStateEvents.SwitchToBattleTabStateEvent);
            game.Step(1);
            return ItemAnimationObjectPool.Instance.PooledObjects.Count(item => item.Get<CastleRewardView>() is not null);
        }
    }

    [Fact]
    public void Tutorials_can_open_the_training_room()
    {
        game.Do(() => Resolve<IMessageHubService>().Publish(new TutorialMessages.OpenTrainingRoomMessage()));
        game.Step(1);
        Assert.True(IsOpen(UiViews.Catalogue.TrainingRoomPanel));
    }

    [Fact]
    public void Garrison_units_fight_monsters_only_while_the_castle_is_open()
    {
        int fallen = 0;
        game.Do(() => Resolve<IMessageHubService>().Subscribe<CastleMessages.MonsterDied>(_ => fallen++, this));
        // The monsters' hit points are random: one can keep all units busy for 20 seconds.
        game.Step(60);
        Assert.InRange(fallen, 2, 25);

        Go(MainMenuStateEvents.SwitchToBattleTabStateEvent);
        game.Step(1);
        int seen = fallen;
        Assert.Null(Scenes.FindActive("/Castle"));
        game.Step(10);
        Assert.Equal(seen, fallen);
    }

    [Fact]
    public void All_garrison_units_of_a_new_arena_appear_in_the_open_castle()
    {
        game.Do(() => Resolve<IResourceService>().ModifyResource("trophies", 3000));
        game.Step(3);
        var guards = Resolve<IGarrisonDataProvider>().GetActiveGarrisonUnits();
        Assert.Equal(5, guards.Count);
        for (int i = 0; i < guards.Count; i++)
            Assert.NotNull(Scenes.FindActive($"/Castle/Garrison/Heroes/Slot{i}/Unit/{guards[i].DefinitionId}_castle"));
    }

    [Fact]
    public void A_new_castle_stage_replaces_the_old_one_in_the_open_castle()
    {
        Assert.NotNull(Scenes.FindActive("/Castle/room_garrison/Frame/Stage/Picture/Table0"));
        game.Do(() => Resolve<IPlayerService>().ChangeKitchenStage("KitchenStage2"));
        game.Step(4);
        var stage = Components.First<CastlePresenter>()!;
        Assert.Equal(1, stage.Owner.Transform.Find("Background")!.ChildCount);
        Assert.NotNull(Scenes.FindActive("/Castle/Background/Wall/Fig/firework_1"));

        // Change the stage again during the animation.
        game.Do(() => Resolve<IPlayerService>().ChangeKitchenStage("KitchenStage1"));
        game.Step(0.3f);
        game.Do(() => Resolve<IPlayerService>().ChangeKitchenStage("KitchenStage2"));
        game.Step(4);
        Assert.Equal(1, stage.Owner.Transform.Find("Background")!.ChildCount);
        Assert.NotNull(Scenes.FindActive("/Castle/Background/Wall/Fig/firework_1"));
    }

    [Fact]
    public void Leaving_before_a_new_castle_stage_has_loaded_causes_no_errors()
    {
        game.Do(() =>
        {
            Resolve<IPlayerService>().ChangeKitchenStage("KitchenStage2");
            Resolve<IMessageHubService>().Publish(new GameStateMessages.ChangeStateMessage(MainMenuStateEvents.SwitchToBattleTabStateEvent));
        });
        game.Step(1);
    }

    [Fact]
    public void Low_memory_does_not_unload_assets_of_the_open_castle()
    {
        game.Do(() => Resolve<ICraftingService>().StartCrafting(Resolve<IGameDefinitionDataProvider>().Get<SpellDefinition>("spell_petrify"), 2));
        int fallen = 0;
        game.Do(() => Resolve<IMessageHubService>().Subscribe<CastleMessages.MonsterDied>(_ => fallen++, this));
        game.Do(() => Resolve<IMessageHubService>().Publish(new ApplicationMessages.SimulatedLowMemoryWarningMessage()));
        game.Step(20);
        Assert.InRange(fallen, 1, 12);

        // From another tab, the castle's assets may be unloaded, and must be loaded again with it.
        Go(MainMenuStateEvents.SwitchToBattleTabStateEvent);
        game.UtcNow += TimeSpan.FromMinutes(1);
        game.Step(1);
        game.Do(() => Resolve<IMessageHubService>().Publish(new ApplicationMessages.SimulatedLowMemoryWarningMessage()));
        Go(MainMenuStateEvents.SwitchToCastleTabStateEvent);
        game.RunUntil(() => Scenes.FindActive("/Castle/Background/Wall") is not null, maxSeconds: 20);
        game.Step(10);
    }

    [Fact]
    public void A_room_unlocked_in_the_open_castle_loses_its_lock_when_the_camera_arrives()
    {
        const string Room = "room_crafting";
        game.Do(() => Camera.SetPosition("garrison", animated: false));
        game.Do(() =>
        {
            Resolve<IMailBoxService>().AddMail(new RoomUnlockedMail(Resolve<IGameDefinitionDataProvider>().Get<RoomDefinition>(Room)));
            Resolve<IMessageHubService>().Publish(new RoomMessages.RoomUnlockedMessage());
        });
        game.Step(0.1f);
        Assert.True(Camera.IsOnItsWay);
        Assert.NotNull(Scenes.FindActive($"/Castle/{Room}/Lock"));
        game.RunUntil(() => !Camera.IsOnItsWay, maxSeconds: 2);
        game.Step(1);
        Assert.Null(Scenes.FindActive($"/Castle/{Room}/Lock"));
    }

    [Fact]
    public void Regaining_lost_trophies_does_not_add_garrison_units_again()
    {
        int came = 0;
        game.Do(() => Resolve<IMessageHubService>().Subscribe<CastleMessages.NewUnitAdded>(_ => came++, this));
        foreach (int change in (int[])[2000, -2000, 2000])
        {
            game.Do(() => Resolve<IResourceService>().ModifyResource("trophies", change));
            game.Step(2);
        }
        Assert.InRange(came, 1, Resolve<IGarrisonDataProvider>().GetActiveGarrisonUnits().Count);
    }
}
