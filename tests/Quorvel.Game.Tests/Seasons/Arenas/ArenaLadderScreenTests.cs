using System.Numerics;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ladders;
using Quorvel.Ui;

namespace Quorvel.Tests.Arenas;

public sealed class ArenaLadderScreenTests
{
    [Fact]
    public void Rewards_are_claimed_by_tap_and_arenas_automatically_after_their_presentation()
    {
        using var game = GameFiles.EnterMenu();
        game.Step(1);
        var scene = Scenes.Active.Container!;
        var ladder = scene.Resolve<IArenaLadderDataProvider>();
        game.Do(() =>
        {
            // Prevents reveals of new heroes from the chest.
            foreach (var unit in scene.Resolve<IGameDefinitionDataProvider>().GetAll<UnitDefinition>())
                scene.Resolve<IUnitsService>().AddOrUpdateUnit(unit, 1);
            scene.Resolve<IResourceService>().ModifyResource("trophies", 100);
            // The last reward before the second arena, a chest, remains to be claimed.
            scene.Resolve<IArenaLadderService>().UpdateCurrentClaimedStep(ladder.GetStep("arena_ladder_step_75"));
            scene.Resolve<IUiService>().OpenUi(UiViews.Catalogue.ArenaLadder);
        });
        game.Step(1);
        Assert.Equal("arena_ladder_step_75", ladder.GetLadderProgress().LastClaimedStep!.Id);

        game.Touch.Tap("ArenaLadder/Now/Claim");
        game.Step(1);
        Assert.NotNull(Scenes.FindActive("LootBoxOpeningPanel"));
        Assert.Equal("arena_ladder_step_90", ladder.GetLadderProgress().LastClaimedStep!.Id);
        game.Touch.Tap("LootBoxOpeningPanel/Skip");
        game.Step(2);
        Assert.Null(Scenes.FindActive("ArenaUnlockPopup"));
        game.Touch.Tap("LootBoxOpeningOverviewPanel/Continue");
        game.Step(1);

        Assert.Equal("Herb Garden", Scenes.FindActive("ArenaUnlockPopup/Popup/Name/Title")!.Get<Text>()!.Content);
        Assert.Equal("arena_ladder_step_100", ladder.GetLadderProgress().LastClaimedStep!.Id);
        // The popup can't be closed immediately.
        Assert.Null(Scenes.FindActive("ArenaUnlockPopup/Popup/Continue"));
        game.Step(2);
        game.Touch.Tap("ArenaUnlockPopup/Continue");
        game.Step(1);
        Assert.Null(Scenes.FindActive("ArenaUnlockPopup"));
        Assert.Silent(game.Errors);
    }

    [Fact]
    public void The_portrait_stands_at_the_end_of_the_reached_road_but_never_on_a_rank()
    {
        // The road passes from the first arena into the row of rank 30 at 23 trophies, and from there into the next row at 38.
        (long Trophies, string Rank, float FromEnd)[] expected =
            [(0, "0", 99), (12, "0", 0), (22, "0", 0), (23, "30", 0), (30, "30", 99), (37, "30", 12), (38, "45", 0), (9999, "5500", 99)];
        using var game = GameFiles.EnterMenu();
        game.Step(1);
        var scene = Scenes.Active.Container!;
        var ladder = scene.Resolve<IArenaLadderDataProvider>();
        Assert.Equal(expected, expected.Select(row => Show(row.Trophies)));

        (long, string, float) Show(long trophies)
        {
            game.Do(() =>
            {
                scene.Resolve<IResourceService>().ModifyResource("trophies", trophies - ladder.GetCurrentProgress());
                if (trophies == 9999)
                    scene.Resolve<IArenaLadderService>().UpdateCurrentClaimedStep(ladder.GetLadderSteps()[^1]);
                scene.Resolve<IUiService>().OpenUi(UiViews.Catalogue.ArenaLadder);
            });
            game.Step(1);
            var player = game.Touch.Find("ArenaLadder/Player")!.Rect!;
            var road = player.Parent!;
            var shown = (trophies, road.Find("Rank")!.Owner.Find<Text>()!.Content,
                MathF.Round(player.AnchoredPosition.Y - ((RectTransform)road.Find("Reached")!).Size.Y));
            game.Touch.Tap("ArenaLadder/Back");
            game.Step(1);
            return shown;
        }
    }

    [Fact]
    public void The_tooltip_names_no_limit_in_the_first_arena()
    {
        using var game = GameFiles.EnterMenu();
        game.Step(1);
        var scene = Scenes.Active.Container!;
        game.Do(() =>
        {
            scene.Resolve<IResourceService>().ModifyResource("trophies", 20);
            scene.Resolve<IUiService>().OpenUi(UiViews.Catalogue.ArenaLadder);
        });
        game.Step(1);
        game.Touch.Tap("ArenaLadder/Player/Portrait");
        game.Step(1);
        Assert.NotNull(game.Touch.Find("ArenaLadder/Tooltip/Has"));
        Assert.Null(game.Touch.Find("ArenaLadder/Tooltip/Keeps"));
    }

    [Fact]
    public void The_portrait_and_its_tooltip_are_complete_at_the_upper_edge()
    {
        using var game = GameFiles.EnterMenu();
        game.Step(1);
        var scene = Scenes.Active.Container!;

        Open(9999);
        game.Touch.Tap("ArenaLadder/Player/Portrait");
        game.Step(0.5f);
        Assert.True(GetHeightOutside("Tooltip") <= 0);
        game.Touch.Tap("ArenaLadder/Back");
        game.Step(1);

        // With 38 trophies, half of the portrait extends into the next row below. It must not disappear before it has left the window.
        Open(38);
        var portrait = game.Touch.Find("ArenaLadder/Player")!.Rect!;
        var hidden = portrait.Size.Y - 5;
        game.Do(() => ((RectTransform)game.Touch.Find("ArenaLadder/Rows")!.Rect!).AnchoredPosition += new Vector2(0, hidden - GetHeightOutside("Player")));
        game.Step(0.1f);
        Assert.Equal(hidden, GetHeightOutside("Player"), tolerance: 1);

        void Open(long trophies)
        {
            game.Do(() =>
            {
                var ladder = scene.Resolve<IArenaLadderDataProvider>();
                scene.Resolve<IResourceService>().ModifyResource("trophies", trophies - ladder.GetCurrentProgress());
                scene.Resolve<IArenaLadderService>().UpdateCurrentClaimedStep(ladder.GetLadderSteps().FindLast(step => step.RequiredResourceAmount <= trophies)!);
                scene.Resolve<IUiService>().OpenUi(UiViews.Catalogue.ArenaLadder);
            });
            game.Step(1);
        }

        float GetHeightOutside(string name)
        {
            var (part, window) = (game.Touch.Find($"ArenaLadder/{name}")!.Rect!, game.Touch.Find("ArenaLadder/List")!.Rect!);
            return window.InverseTransformPoint(part.TransformPoint(new(part.Rect.Max, 0))).Y - window.Rect.Max.Y;
        }
    }
}
