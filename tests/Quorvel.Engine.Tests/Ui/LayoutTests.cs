using System.Numerics;

namespace Quorvel.Engine.Tests;

public sealed class LayoutTests : IDisposable
{
    readonly Stage stage = new();
    public void Dispose() => stage.Dispose();

    /// <summary>The distance of each child from the left edge of the group, and the child's width.</summary>
    static (float At, float Width)[] Row(RectTransform group) =>
        [
            .. Enumerable.Range(0, group.ChildCount).Select(i => (RectTransform)group.GetChild(i))
                .Select(c => (MathF.Round(c.LocalPosition.X + c.Rect.X - group.Rect.X, 2), MathF.Round(c.Rect.Width, 2)))
        ];

    [Theory]
    // The children request 100 (at least 40), 100 (at least 100) and 50. With padding of 10 and 20 and spacing of 5, that makes 290.
    [InlineData(390, BoxAlignment.UpperLeft, 0, new float[] { 10, 100, 115, 100, 220, 50 })]
    [InlineData(390, BoxAlignment.UpperRight, 0, new float[] { 110, 100, 215, 100, 320, 50 })]
    [InlineData(390, BoxAlignment.UpperCenter, 3, new float[] { 10, 100, 115, 100, 220, 150 })]            // one child takes all the surplus
    [InlineData(230, BoxAlignment.UpperRight, 0, new float[] { 10, 40, 55, 100, 160, 50 })]                // all at their minimum
    [InlineData(260, BoxAlignment.UpperLeft, 3, new float[] { 10, 70, 85, 100, 190, 50 })]                 // halfway between minimum and preferred
    public void A_row_distributes_its_width_among_its_children(float width, BoxAlignment alignment, float flexible, float[] expected)
    {
        var row = stage.Box<HorizontalGroup>("Row", 0, 0, width, 80);
        (row.Padding, row.Spacing, row.ChildAlignment, row.ControlSize) = (new(10, 0, 20, 0), 5, alignment, Axes.Horizontal);
        Element(row.Rect, new(40, 0), new(100, 0), 0);
        Element(row.Rect, new(100, 0), new(100, 0), 0);
        Element(row.Rect, new(50, 0), new(50, 0), flexible);
        stage.Game.Frame();
        Assert.Equal(expected, Row(row.Rect).SelectMany(c => new[] { c.At, c.Width }));
    }

    [Fact]
    public void A_row_leaves_room_for_a_child_that_fits_its_content()
    {
        var row = stage.Box<HorizontalGroup>("Row", 0, 0, 500, 80);
        var label = Element(row.Rect, default, new(70, 0), 0);
        label.Owner.Add<ContentFitter>().Horizontal = Fit.Preferred;
        stage.Box("Icon", 0, 0, 30, 30, row.Rect);
        stage.Game.Frame();
        Assert.Equal([(0, 70), (70, 30)], Row(row.Rect));
        label.Preferred = new(120, 0);
        stage.Game.Frame();
        Assert.Equal([(0, 120), (120, 30)], Row(row.Rect));
    }

    sealed class NeverContent : UiBehaviour
    {
        public int Tellings;

        protected internal override void OnRectSizeChanged()
        {
            if (++Tellings < 1000) Rect.SizeDelta += Vector2.UnitX;
        }
    }

    [Fact]
    public void A_component_that_keeps_changing_its_size_does_not_block_the_frame()
    {
        var part = stage.Box<NeverContent>("Part", 0, 0, 10, 10);
        stage.Game.Frame();
        Assert.InRange(part.Tellings, 1, 999);
    }

    /// <summary>Fails once, like a text with a picture that cannot be loaded.</summary>
    sealed class FaultyElement : UiBehaviour, ILayoutElement
    {
        bool hasFailed;

        public LayoutSize SizeAlong(int axis)
        {
            if (hasFailed) return default;
            hasFailed = true;
            throw new InvalidOperationException("no picture");
        }
    }

    [Fact]
    public void An_element_that_cannot_be_measured_does_not_affect_the_others()
    {
        stage.Box<FaultyElement>("Faulty", 0, 0, 10, 10).Owner.Add<ContentFitter>().Horizontal = Fit.Preferred;
        var label = Element(stage.Canvas, default, new(70, 0), 0);
        label.Owner.Add<ContentFitter>().Horizontal = Fit.Preferred;
        stage.Game.Frame();
        Assert.Equal(70, label.Rect.Size.X);
        stage.Fault = "no picture";
    }

    LayoutElement Element(RectTransform parent, Vector2 min, Vector2 preferred, float flexible)
    {
        var e = stage.Box<LayoutElement>("Element", 0, 0, 30, 30, parent);
        (e.Min, e.Preferred, e.Flexible) = (min, preferred, new(flexible, 0));
        return e;
    }

    [Fact]
    public void A_column_keeps_the_size_of_its_children_and_leaves_no_gap_for_inactive_ones()
    {
        var column = stage.Box<VerticalGroup>("Column", 0, 0, 200, 400);
        column.Spacing = 10;
        var fitter = column.Owner.Add<ContentFitter>();
        fitter.Vertical = Fit.Preferred;
        column.Rect.Pivot = new(0.5f, 1);
        var boxes = new[] { stage.Box("A", 0, 0, 50, 100, column.Rect), stage.Box("B", 0, 0, 50, 20, column.Rect), stage.Box("C", 0, 0, 50, 30, column.Rect) };
        boxes[1].LocalScale = new(2);

        Layout.Rebuild(column.Rect);
        Assert.Equal(170, column.Rect.Rect.Height);
        Assert.Equal([0, -100, -140], boxes.Select(Top));                          // the scale of the second is ignored

        column.UseChildScale = Axes.Vertical;
        stage.Game.Frame();
        Assert.Equal([0, -110, -160], boxes.Select(Top));

        boxes[0].Owner.SetActive(false);
        stage.Game.Frame();
        Assert.Equal(80, column.Rect.Rect.Height);
        Assert.Equal([0, -50], boxes[1..].Select(Top));

        boxes[2].SetAsFirst();
        boxes[2].SetSizeAlong(1, 60);
        stage.Game.Frame();
        Assert.Equal([-70, 0], boxes[1..].Select(Top));

        static float Top(RectTransform r) => r.LocalPosition.Y + r.Rect.YMax * r.LocalScale.Y;
    }

    [Fact]
    public void A_grid_fills_its_lines_from_the_upper_left_and_requests_the_height_it_needs()
    {
        var grid = stage.Box<GridGroup>("Grid", 0, 0, 320, 10);
        (grid.CellSize, grid.Spacing) = (new(100, 50), new(10, 10));
        grid.Rect.Pivot = new(0, 1);
        grid.Owner.Add<ContentFitter>().Vertical = Fit.Preferred;
        for (int i = 0; i < 5; i++) stage.Box("Cell", 0, 0, 1, 1, grid.Rect);
        stage.Game.Frame();
        Assert.Equal(110, grid.Rect.Rect.Height);
        Assert.Equal([(0, 0), (110, 0), (220, 0), (0, -60), (110, -60)], Cells());

        (grid.AlignLastLine, grid.ChildAlignment) = (true, BoxAlignment.UpperCenter);
        stage.Game.Frame();
        Assert.Equal([(0, 0), (110, 0), (220, 0), (55, -60), (165, -60)], Cells());

        (grid.AlignLastLine, grid.ChildAlignment) = (false, BoxAlignment.UpperLeft);
        (grid.Constraint, grid.ConstraintCount, grid.StartAxis) = (GridConstraint.FixedColumns, 2, Axes.Vertical);
        stage.Game.Frame();
        Assert.Equal(170, grid.Rect.Rect.Height);
        Assert.Equal([(0, 0), (0, -60), (0, -120), (110, 0), (110, -60)], Cells());

        (float, float)[] Cells() =>
            [.. Enumerable.Range(0, 5).Select(i => (RectTransform)grid.Rect.GetChild(i)).Select(c => (c.LocalPosition.X + c.Rect.X, c.LocalPosition.Y + c.Rect.YMax))];
    }

    [Fact]
    public void Rebuild_lays_out_a_tree_without_a_canvas_from_the_inside_out()
    {
        var outer = new SceneObject("Outer", asRect: true).Add<HorizontalGroup>();
        (outer.ControlSize, outer.Padding) = (Axes.Both, new(5, 5, 5, 5));
        outer.Owner.Add<ContentFitter>().Horizontal = Fit.Preferred;
        var inner = stage.Box<VerticalGroup>("Inner", 0, 0, 0, 0, outer.Rect);
        stage.Box("A", 0, 0, 70, 20, inner.Rect);
        stage.Box("B", 0, 0, 90, 20, inner.Rect);
        Layout.Rebuild(outer.Rect);
        Assert.Equal(100, outer.Rect.Rect.Width);
        Assert.Equal(90, inner.Rect.Rect.Width);
    }

    // ------------------------------------------------------------------ scroll views

    /// <summary>A window of 400 × 600 units that shows the top of a content 1600 units high.</summary>
    ScrollView List()
    {
        var view = stage.Box<ScrollView>("View", 0, 0, 400, 600);
        view.Owner.Add<EmptyGraphic>();
        view.Horizontal = false;
        view.Content = stage.Box("Content", 0, 300, 400, 1600, view.Rect);
        view.Content.Pivot = new(0.5f, 1);
        stage.Game.Frame();
        return view;
    }

    static readonly Vector2 Middle = new(540, 960);

    [Fact]
    public void A_list_follows_the_finger_glides_on_and_returns_from_beyond_its_end()
    {
        var view = List();
        Assert.Equal(1, view.NormalizedPosition.Y);
        int told = 0;
        view.OnValueChanged.Add(_ => told++);

        // The first pixels don't scroll: they only distinguish a drag from a tap.
        stage.Game.Touch.Drag(Middle, Middle + new Vector2(0, 300), 0.2f);
        stage.Game.RunUntil(() => stage.Game.Touch.IsDone, 1);
        float released = view.Content!.AnchoredPosition.Y;
        Assert.InRange(released, 300 + 230, 300 + 300);
        Assert.InRange(view.Velocity.Y, 500, 2000);
        stage.Game.Step(0.5f);
        Assert.True(view.Content.AnchoredPosition.Y > released + 200);
        Assert.True(told > 10);

        // Beyond its upper end the content follows less and less, and never by a whole window.
        view.NormalizedPosition = new(0, 1);
        stage.Game.Touch.Down(0, Middle);
        stage.Game.Touch.Move(0, Middle + new Vector2(0, -20));
        stage.Game.Step(0.1f);
        stage.Game.Touch.Move(0, Middle + new Vector2(0, -520));
        stage.Game.Step(0.1f);
        Assert.Equal(300 - 600 * (1 - 1 / (500 * 0.55f / 600 + 1)), view.Content.AnchoredPosition.Y, 0.5);
        stage.Game.Touch.Up(0);
        stage.Game.Step(0.35f);
        Assert.InRange(view.Content.AnchoredPosition.Y, 285, 302);
        stage.Game.Step(0.5f);
        Assert.Equal(300, view.Content.AnchoredPosition.Y, 1e-3);
        Assert.Equal(default, view.Velocity);
    }

    [Fact]
    public void A_list_may_move_its_content_during_a_drag_without_a_jump()
    {
        var view = List();
        view.NormalizedPosition = new(0, 0.5f);
        stage.Game.Touch.Down(0, Middle);
        stage.Game.Touch.Move(0, Middle + new Vector2(0, 50));
        stage.Game.Step(0.1f);
        float before = view.Content!.AnchoredPosition.Y;
        Assert.True(view.IsDragging);

        // An entry above has grown by 120: the content moves up, so that the entry under the finger stays in place.
        view.Content.AnchoredPosition += new Vector2(0, 120);
        view.DragStartPoint -= new Vector2(0, 120);
        stage.Game.Touch.Move(0, Middle + new Vector2(0, 60));
        stage.Game.Step(0.1f);
        Assert.Equal(before + 120 + 10, view.Content.AnchoredPosition.Y, 1e-2);
    }

    [Fact]
    public void A_second_finger_does_not_move_a_list_that_is_being_dragged()
    {
        var view = List();
        view.NormalizedPosition = new(0, 0.5f);
        var touch = stage.Game.Touch;
        void Move(int finger, float up)
        {
            touch.Move(finger, Middle + new Vector2(0, up));
            stage.Game.Step(0.1f);
        }
        touch.Down(0, Middle);
        Move(0, 50);
        float before = view.Content!.AnchoredPosition.Y;
        touch.Down(1, Middle + new Vector2(0, -200));
        Move(1, -100);
        Move(0, 60);
        Assert.Equal(before + 10, view.Content.AnchoredPosition.Y, 1e-2);
        touch.Up(1);
        Move(0, 70);
        Assert.Equal(before + 20, view.Content.AnchoredPosition.Y, 1e-2);
    }

    [Fact]
    public void A_drag_across_a_list_scrolls_the_page_around_it()
    {
        var page = stage.Box<ScrollView>("Page", 0, 0, 400, 600);
        page.Vertical = false;
        page.Content = stage.Box("Pages", 0, 0, 1200, 600, page.Rect);
        var list = List();
        list.Rect.SetParent(page.Content, false);
        stage.Game.Frame();
        var (pageHome, listHome) = (page.Content.AnchoredPosition, list.Content!.AnchoredPosition);

        stage.Game.Touch.Drag(Middle, Middle + new Vector2(-200, 20), 0.2f);
        stage.Game.RunUntil(() => stage.Game.Touch.IsDone, 1);
        Assert.Equal(listHome, list.Content.AnchoredPosition);
        Assert.True(page.Content.AnchoredPosition.X < pageHome.X - 150);
        Assert.False(page.IsDragging || list.IsDragging);

        pageHome = page.Content.AnchoredPosition;
        page.Velocity = default;
        stage.Game.Touch.Drag(Middle, Middle + new Vector2(20, 200), 0.2f);
        stage.Game.RunUntil(() => stage.Game.Touch.IsDone, 1);
        Assert.True(list.Content.AnchoredPosition.Y > listHome.Y + 150);
        Assert.Equal(pageHome, page.Content.AnchoredPosition);
    }

    [Fact]
    public void Short_content_is_aligned_by_its_pivot_and_the_wheel_stops_at_the_end()
    {
        var view = List();
        view.Movement = ScrollMovement.Clamped;
        stage.Game.Touch.Wheel(Middle, new(0, -100));
        stage.Game.Frame();
        Assert.Equal(0, view.NormalizedPosition.Y, 1e-4);

        view.Content!.SetSizeAlong(1, 100);
        view.Content.AnchoredPosition = default;
        stage.Game.Frame();
        Assert.Equal(300, view.Content.AnchoredPosition.Y);
    }
}
