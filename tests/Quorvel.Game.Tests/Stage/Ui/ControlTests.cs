using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Tests;
using Quorvel.Ui;

namespace Quorvel.Tests.Ui;

public sealed class ControlTests : IDisposable
{
    readonly HeadlessHost game = HeadlessHost.Start(new() { ScreenSize = (1080, 1920) });
    readonly RectTransform canvas;

    public ControlTests()
    {
        canvas = new SceneObject("Canvas", asRect: true).Rect!;
        canvas.Owner.Add<Canvas>();
        canvas.Owner.Add<UiRaycaster>();
    }

    public void Dispose()
    {
        Assert.Silent(game.Errors);
        game.Dispose();
    }

    RectTransform Box(string name, float width, float height, Transform? parent = null)
    {
        var rect = new SceneObject(name, asRect: true).Rect!;
        rect.SetParent(parent ?? canvas, false);
        rect.SizeDelta = new(width, height);
        return rect;
    }

    [Fact]
    public void Button_clicks_on_release_unless_the_finger_has_slid_off()
    {
        var place = Box("Button", 300, 100);
        place.Owner.Add<Image>();
        var button = place.Owner.Add<DefaultButton>();
        int clicks = 0, answers = 0;
        button.OnClick.Add(() => clicks++);
        Vector2 on = new(540, 960), off = new(540, 400);
        var finger = Input.Script;

        finger.Down(0, on);
        game.Step(0.05f);
        game.Step(0.05f);
        Assert.True(place.LocalScale.X < 1);
        finger.Up(0);
        game.Step(0.05f);
        Assert.Equal(1, clicks);

        foreach (var move in (Action[])[() => finger.Down(0, on), () => finger.Move(0, off), () => finger.Move(0, on), () => finger.Up(0)])
        {
            move();
            game.Step(0.3f);
        }
        game.Step(0.3f);
        Assert.Equal(1, clicks);
        Assert.Equal(Vector3.One, place.LocalScale);

        button.Interactable = false;
        button.OnDisabledButtonClicked = () => answers++;
        finger.Tap(on);
        game.Step(0.05f);
        game.Step(0.05f);
        Assert.Equal((1, 1), (clicks, answers));
        game.Step(0.3f);
        Assert.Equal(Vector3.One, place.LocalScale);

        // Only the view blocks the button, as while opening, so there is nothing to explain.
        button.Interactable = true;
        canvas.Owner.Add<CanvasGroup>().Interactable = false;
        finger.Tap(on);
        game.Step(0.05f);
        game.Step(0.05f);
        Assert.Equal((1, 1), (clicks, answers));

        // The view has opened before the finger is lifted.
        finger.Down(0, on);
        game.Step(0.05f);
        canvas.Owner.Get<CanvasGroup>()!.Interactable = true;
        finger.Up(0);
        game.Step(0.05f);
        Assert.Equal((2, 1), (clicks, answers));
    }

    [Fact]
    public void Reversed_row_is_laid_out_from_the_right_edge()
    {
        var row = Box("Row", 300, 100);
        var group = row.Owner.Add<ReverseHorizontalLayoutGroup>();
        (group.Spacing, group.Padding) = (10, new(0, 0, 20, 0));
        RectTransform[] children = [Box("A", 100, 10, row), Box("B", 50, 10, row), Box("C", 100, 10, row)];
        Layout.Rebuild(row);
        Assert.Equal([-20f, -130f, -190f], children.Select(c => c.LocalPosition.X + c.Rect.XMax - row.Rect.XMax));
    }

    sealed class Recorder : SimpleUiAnimationBase
    {
        public readonly List<float> Seen = [];
        public int Starts;
        protected override void OnStartAnimate() => Starts++;
        protected override void OnAnimate(float normalizedTime) => Seen.Add(MathF.Round(normalizedTime, 2));
    }

    [Fact]
    public void Animation_group_completes_as_a_whole_and_plays_backwards_in_reverse_order()
    {
        var master = Box("Master", 1, 1).Owner.Add<Recorder>();
        var slave = Box("Slave", 1, 1).Owner.Add<Recorder>();
        (master.Delay, master.Duration, slave.Delay, slave.Duration) = (0.2f, 0.3f, 0.1f, 0.5f);
        master.SlaveAnimations.Add(slave);
        master.SupportCoreViews = true;

        bool isOpen = false, isClosed = false;
        master.PlayOpenAnimation(() => isOpen = true);
        Run(0.25f);
        Assert.True(master.Seen[^1] > 0 && slave.Seen[^1] == 0);
        Run(0.5f);
        Assert.False(isOpen);
        Run(0.1f);
        Assert.True(isOpen);
        Assert.Equal((1, 1), (master.Seen[^1], slave.Seen[^1]));

        master.PlayCloseAnimation(() => isClosed = true);
        Run(0.2f);
        Assert.True(master.Seen[^1] == 1 && slave.Seen[^1] < 1);
        Run(0.65f);
        Assert.True(isClosed);
        Assert.Equal((0, 0), (master.Seen[^1], slave.Seen[^1]));
    }

    [Fact]
    public void Object_stays_hidden_after_its_own_animation_shrank_it_to_nothing()
    {
        game.Dispose();
        using var files = new AssetFolder(("Bubble.xml", """
            <Template><Object name="Bubble" at="center" size="100,100">
              <SimpleUiAnimation support="ScaleX" scaleX="1" normalizedScaleCurveX="0:1 1:0" scaleSetsObjectActive="true" duration="0.2"/>
            </Object></Template>
            """));
        using var engine = HeadlessHost.Start(files.Options with { Assemblies = [typeof(GameMarker).Assembly] });
        var bubble = engine.Load<SceneObject>("Bubble").Result!.Clone();
        bubble.Get<SimpleUiAnimation>()!.Play();
        engine.Step(0.1f);
        Assert.True(bubble.ActiveSelf);
        engine.Step(0.2f);
        Assert.False(bubble.ActiveSelf);
    }

    [Fact]
    public void Toggle_passes_its_picture_to_an_image_when_switched_on()
    {
        game.Dispose();
        using var files = new AssetFolder(
            ("pictures/flag.svg", """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 8 8" width="8" height="8"><rect width="8" height="8"/></svg>"""),
            ("Choice.xml", """
            <Template><Object name="Choice" at="center" size="100,100">
              <Image id="shown"/> <Toggle/> <ChangeSpriteOnToggle sprite="@flag" onToggleChanged="#shown.SetSprite"/>
            </Object></Template>
            """));
        using var engine = HeadlessHost.Start(files.Options with { Assemblies = [typeof(GameMarker).Assembly] });
        var choice = engine.Load<SceneObject>("Choice").Result!.Clone();
        Assert.Null(choice.Get<Image>()!.Sprite);
        choice.Get<Toggle>()!.IsOn = true;
        Assert.Equal("flag", choice.Get<Image>()!.Sprite?.Name);
    }

    [Fact]
    public void Replaying_an_animation_restarts_it()
    {
        var master = Box("Master", 1, 1).Owner.Add<Recorder>();
        var slave = Box("Slave", 1, 1).Owner.Add<Recorder>();
        master.SlaveAnimations.Add(slave);

        master.Play();
        Run(0.5f);
        master.Play();
        Run(0.5f);
        Assert.Equal((2, 2), (master.Starts, slave.Starts));

        master.Hide();
        Run(0.5f);
        master.Play();
        Run(1.1f);
        Assert.True(master.Owner.ActiveSelf);
    }

    void Run(float seconds)
    {
        for (float t = 0; t < seconds - 0.001f; t += 0.05f)
            game.Step(0.05f);
    }

    [Theory]
    [InlineData("abc", "8532870B")]
    [InlineData("", "05150000")]
    public void Step_hash_has_eight_characters(string step, string hash) => Assert.Equal(hash, UILoadingHintService.GetDJBHash(step));
}
