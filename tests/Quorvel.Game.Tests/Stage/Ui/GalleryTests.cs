using System.Numerics;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.SceneObjects;
using Quorvel.Ui;

namespace Quorvel.Tests.Ui;

/// <summary>Operates the real templates by touch.</summary>
public sealed class GalleryTests : IDisposable
{
    readonly HeadlessHost game = HeadlessHost.Start(new() { Assets = GameFiles.Assets, FirstScene = "Gallery", Assemblies = [typeof(GameMarker).Assembly] });

    public GalleryTests() => game.RunUntil(() => Scenes.IsLoaded("Gallery"), 10);

    public void Dispose() => game.Dispose();

    void Tap(string path)
    {
        game.RunUntil(() => Scenes.FindActive(path.Split('/')[0]) != null, 5);
        game.Step(0.5f);
        Input.Script.Tap(path);
        game.Step(0.5f);
        game.Step(0.5f);
    }

    [Fact]
    public void Popups_open_and_close_on_tap()
    {
        foreach (var (button, popup, answer) in ((string, string, string)[])
            [
                ("Main", "GenericDecisionPopup", "Primary"), ("Map", "GenericTextPopup", "Close"),
                ("Blue", "GenericDecisionPopup", "Close"), ("Danger", "LockedFeaturePopup", "Close")
            ])
        {
            Tap($"Buttons/{button}");
            Tap($"{popup}/{answer}");
            Assert.True(Scenes.FindActive(popup) == null, $"{popup} is still open.");
        }
        Tap("GoodsTab");
        Tap("Goods/Collect");
        Tap("ListTab");
        Assert.Silent(game.Errors);
    }

    [Fact]
    public void Swipe_over_a_popup_does_not_turn_the_page_behind_it()
    {
        int turns = 0;
        game.Do(() =>
        {
            var page = new SceneObject("Page", asRect: true);
            page.Transform.SetParent(Scenes.FindActive("Gallery")!.Transform, false);
            var swipes = page.Add<SwipeDetectionComponent>();
            Scenes.Find("Gallery")!.Container!.Inject(swipes);
            swipes.SetHorizontalSwipeActions(() => turns++, null);
        });

        Swipe();
        Assert.Equal(1, turns);
        Tap("Buttons/Main");
        Swipe();
        Assert.Equal(1, turns);

        void Swipe()
        {
            Input.Script.Drag(new Vector2(200, 960), new(800, 960), 0.1f);
            game.Step(0.5f);
        }
    }

    [Fact]
    public void Dragged_card_stays_in_place_and_its_copy_triggers_the_hover_target()
    {
        var card = Scenes.FindActive("Buttons/Common")!;
        var canvas = Scenes.FindActive("Gallery")!.Transform;
        var (home, things) = (card.Transform.Position, canvas.ChildCount);
        int felt = 0;
        Scenes.Find("Gallery")!.Container!.Resolve<IMessageHubService>().Subscribe<FloatingTextMessages.SpawnFloatingTextMessage>(_ => felt++, this);

        Input.Script.Drag("Buttons/Common", "Buttons/Epic", 0.3f);
        game.RunUntil(() => canvas.ChildCount > things, 1);
        Assert.Equal(0, felt);
        game.RunUntil(() => Input.Script.IsDone, 2);
        game.Step(0.1f);

        Assert.Equal(1, felt);
        Assert.Equal((home, things), (card.Transform.Position, canvas.ChildCount));
        Assert.Silent(game.Errors);
    }

    [Fact]
    public void Knob_follows_the_toggle_whether_tapped_or_set_by_code()
    {
        var sound = Scenes.FindActive("Buttons/Sound")!;
        var knob = Scenes.FindActive("Buttons/Sound/Way/Knob")!.Transform;
        bool IsRight() => sound.Transform.InverseTransformPoint(knob.Position).X > sound.Rect!.Rect.Center.X;

        game.Step(0.1f);
        Assert.False(IsRight());
        Tap("Buttons/Sound");
        Assert.True(IsRight());
        sound.Get<Toggle>()!.SetWithoutNotify(false);
        game.Step(0.1f);
        game.Step(0.5f);
        Assert.False(IsRight());
    }

    [Theory]
    [InlineData(0, 0, GenericTooltipPlacement.Top)]
    [InlineData(1, 1, GenericTooltipPlacement.Bottom)]
    public void Tooltip_for_a_corner_stays_on_the_screen(int right, int up, GenericTooltipPlacement placement)
    {
        var ui = Scenes.Find("Gallery")!.Container!.Resolve<IUiService>();
        game.RunUntil(() => ui.GetUICamera() != null, 5);
        var corner = ui.GetUICamera()!.ScreenToWorld(new(right * Screen.Width, up * Screen.Height, 1));
        ui.Open(new GenericTooltipUiData("Corner", "Dust gathers here.", new(corner.X, corner.Y), placement));
        game.RunUntil(() => Scenes.FindActive("GenericTooltip") != null, 5);
        game.Step(0.5f);

        var tooltip = Scenes.FindActive("GenericTooltip")!;
        var (view, box) = (tooltip.Rect!.GetWorldRect(), tooltip.Transform.Find("Content/Box")!.Owner.Rect!.GetWorldRect());
        Assert.True(box.X > view.X && box.Y > view.Y && box.XMax < view.XMax && box.YMax < view.YMax, $"{box} is cut off by {view}.");
    }

    [Fact]
    public void Floating_text_at_the_edge_stays_on_the_screen()
    {
        game.RunUntil(() => Scenes.FindActive("FloatingTextPanel") != null, 5);
        Scenes.Find("Gallery")!.Container!.Resolve<IMessageHubService>().Publish(
            new FloatingTextMessages.SpawnFloatingTextMessage("Hard as stale bread!", IsLocaId: false, new(Screen.Width, Screen.Height / 2)));
        game.Step(0.3f);

        var panel = Scenes.FindActive("FloatingTextPanel")!;
        var text = panel.Find<FloatingText>()!;
        Assert.InRange(text.Transform.LocalPosition.X + text.Rect.Size.X / 2, panel.Rect!.Size.X / 4, panel.Rect.Size.X / 2);
    }

    [Fact]
    public void Opening_a_view_without_a_template_only_logs_an_error()
    {
        var ui = Scenes.Find("Gallery")!.Container!.Resolve<IUiService>();
        var feast = new AssetReferenceUiDefinition();
        feast.Resolve("FeastPopup");
        ui.OpenUi(feast, UiLayers.Popups);
        ui.Open(new GenericTextUiData("Title", "Text"));
        game.RunUntil(() => Scenes.FindActive("GenericTextPopup") != null, 5);
        Assert.Contains("The view FeastPopup has no template yet.", Assert.Single(game.Errors), StringComparison.Ordinal);
    }
}
