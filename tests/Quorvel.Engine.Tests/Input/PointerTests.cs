using System.Numerics;

namespace Quorvel.Engine.Tests;

public sealed class PointerTests : IDisposable
{
    readonly Stage stage = new();
    static readonly List<string> seen = [];

    public PointerTests() => seen.Clear();
    public void Dispose() => stage.Dispose();

    static string Take()
    {
        string all = string.Join(", ", seen);
        seen.Clear();
        return all;
    }

    sealed class Clicked : Component, IPointerEnter, IPointerExit, IPointerDown, IPointerUp, IPointerClick
    {
        void Note(string what, PointerEvent e) => seen.Add($"{Name}.{what}{(e.IsDragging ? " dragging" : "")}");
        public void OnPointerEnter(PointerEvent e) => Note("enter", e);
        public void OnPointerExit(PointerEvent e) => Note("exit", e);
        public void OnPointerDown(PointerEvent e) => Note("down", e);
        public void OnPointerUp(PointerEvent e) => Note("up", e);
        public void OnPointerClick(PointerEvent e) => Note("click", e);
    }

    sealed class Dragged : Component, IInitializeDrag, IBeginDrag, IDrag, IEndDrag
    {
        public void OnInitializeDrag(PointerEvent e) => seen.Add($"{Name}.may drag");
        public void OnBeginDrag(PointerEvent e) => seen.Add($"{Name}.begin {e.Delta.X}");
        public void OnDrag(PointerEvent e) => seen.Add($"{Name}.drag {e.Delta.X}");
        public void OnEndDrag(PointerEvent e) => seen.Add($"{Name}.end");
    }

    sealed class Target : Component, IDrop
    {
        public void OnDrop(PointerEvent e) => seen.Add($"{Name} gets {e.DragTarget?.Name}");
    }

    Image Box(string name, float x, float y, float size = 100, RectTransform? parent = null) => stage.Box<Image>(name, x, y, size, size, parent);

    void Drag(float way)
    {
        stage.Game.Touch.Down(0, new(540, 960));
        stage.Game.Touch.Move(0, new(540 + way, 960));
        stage.Game.Touch.Up(0);
        stage.Game.Step(0.2f);
    }

    [Fact]
    public void A_button_in_a_list_is_clicked_unless_the_list_is_dragged()
    {
        var list = Box("List", 0, 0, 400);
        list.Owner.Add<Dragged>();
        var button = Box("Button", 0, 0, 100, list.Rect);
        button.Owner.Add<Clicked>();
        Box("Label", 0, 0, 50, button.Rect);

        Drag(5);
        Assert.Equal("Button.enter, Button.down, List.may drag, Button.up, Button.click, Button.exit", Take());
        Drag(30);
        Assert.Equal("Button.enter, Button.down, List.may drag, List.begin 30, Button.up dragging, List.drag 30, List.end, Button.exit dragging", Take());
    }

    [Fact]
    public void A_dragged_object_can_also_be_clicked_and_is_dropped_on_the_target_below()
    {
        var card = Box("Card", 0, 0, 200);
        card.Owner.Add<Clicked>();
        card.Owner.Add<Dragged>();
        card.Owner.Add<Target>();
        Drag(50);
        Assert.Equal(
            "Card.enter, Card.down, Card.may drag, Card.begin 50, Card.drag 50, Card.up dragging, Card.click dragging, Card gets Card, Card.end, Card.exit dragging",
            Take());

        var field = Box("Field", 300, 0, 200);
        field.Owner.Add<Target>();
        Drag(300);
        Assert.EndsWith("Card.up dragging, Field gets Card, Card.end", Take());
    }

    [Fact]
    public void Groups_masks_and_disabled_canvases_let_touches_through()
    {
        var behind = Box("Behind", 0, 0);
        behind.Owner.Add<Clicked>();
        var panel = stage.Box("Panel", 0, 0, 300, 300);
        Box("Front", 0, 0, 100, panel).Owner.Add<Clicked>();
        string Taker()
        {
            stage.Game.Touch.Tap(new Vector2(540, 960));
            stage.Game.Step(0.1f);
            return Take().Split('.')[0];
        }
        Assert.Equal("Front", Taker());

        var group = panel.Owner.Add<CanvasGroup>();
        (group.Alpha, group.Interactable) = (0, false);
        Assert.Equal("Front", Taker());
        group.BlocksRaycasts = false;
        Assert.Equal("Behind", Taker());
        group.BlocksRaycasts = true;

        panel.Owner.Add<RectMask>();
        panel.AnchoredPosition = new(160, 0);
        panel.GetChild(0).LocalPosition -= new Vector3(160, 0, 0);
        Assert.Equal("Behind", Taker());
        panel.AnchoredPosition = default;

        // While it is enabled, a canvas further in front takes the touch.
        var popup = new SceneObject("Popup", asRect: true) { Layer = 5 };
        var canvas = popup.Add<Canvas>();
        canvas.SortingOrder = 1;
        popup.Add<UiRaycaster>();
        Box("Dim", 0, 0, 500, popup.Rect).Owner.Add<Clicked>();
        Assert.Equal("Dim", Taker());
        canvas.Enabled = false;
        Assert.NotEqual("Dim", Taker());
    }

    [Fact]
    public void An_object_deactivated_during_a_drag_only_receives_the_end_of_the_drag()
    {
        var card = Box("Card", 0, 0);
        card.Owner.Add<Clicked>();
        card.Owner.Add<Dragged>();
        stage.Game.Touch.Drag(new Vector2(540, 960), new(600, 960), 0.5f);
        stage.Game.Step(0.3f);
        Take();
        card.Owner.SetActive(false);
        stage.Game.Step(0.5f);
        Assert.Equal("Card.end", Take());
    }

    [Fact]
    public void A_tap_is_handled_before_components_are_updated()
    {
        TouchInput.FingerTap += _ => seen.Add("tap");
        Box("Button", 0, 0).Owner.Add<Clicked>();
        new SceneObject("Board").Add<Stepper>();
        stage.Game.Frame();
        Take();
        stage.Game.Touch.Tap(new Vector2(540, 960));
        stage.Game.Frame();
        stage.Game.Frame();
        Assert.Equal("Button.enter, Button.down, step, Button.up, Button.click, Button.exit, tap, step", Take());
    }

    sealed class Stepper : Component
    {
        protected internal override void OnUpdate(float dt) => seen.Add("step");
    }

    [Fact]
    public void Scripts_touch_objects_by_path_and_fail_if_another_object_covers_them()
    {
        var touch = stage.Game.Touch;
        var row = stage.Box("Row", 0, 500, 400, 100);
        for (int i = 0; i < 3; i++) Box("Slot", i * 110 - 110, 0, 100, row).Owner.Add<Clicked>().Name = "Slot";
        row.GetChild(2).Owner.Name = "Last";
        Assert.Equal(new(430, 1460), touch.PointOf("Row/Slot"));
        Assert.Equal(new(540, 1460), touch.PointOf("Canvas/Slot[1]"));
        Assert.Throws<InvalidOperationException>(() => touch.PointOf("Row/Slot[2]"));

        touch.Tap("Row/Last");
        stage.Game.Step(0.1f);
        Assert.Contains("Last.click", Take());

        Box("Dim", 0, 0, 3000);
        Assert.Contains("Canvas/Dim", Assert.Throws<InvalidOperationException>(() => touch.Tap("Row/Last")).Message);
    }
}
