using System.Numerics;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Tests.Ui;

/// <summary>Uses a window of 1000 units, and rows with an estimated height of 100 and a real one of 120.</summary>
public sealed class LongListTests : IDisposable
{
    const float RowHeight = 120, Spacing = 5;

    readonly HeadlessHost game = HeadlessHost.Start(new() { ScreenSize = (1080, 1920) });
    readonly RectTransform window;
    readonly ScrollView scroll;
    readonly DynamicCulledListLayouter list;
    readonly Dictionary<Row, RectTransform> shown = [];

    sealed record Row(LongListTests Test, int Number, float Height = RowHeight) : IDynamicListElement
    {
        public RectTransform AcquireElement()
        {
            var rect = new SceneObject($"Row {Number}", asRect: true).Rect!;
            rect.SizeDelta = new(10, Height);
            return Test.shown[this] = rect;
        }

        public void ReleaseElement(RectTransform element)
        {
            Test.shown.Remove(this);
            EngineObject.Destroy(element.Owner);
        }

        public Vector2 GetSizeEstimate() => new(10, 100);

        public override string ToString() => $"{Number}";
    }

    public LongListTests()
    {
        var canvas = new SceneObject("Canvas", asRect: true);
        canvas.Add<Canvas>();
        window = new SceneObject("Window", asRect: true).Rect!;
        window.SetParent(canvas.Transform, false);
        window.SizeDelta = new(400, 1000);
        var content = new SceneObject("Content", asRect: true);
        content.Transform.SetParent(window, false);
        scroll = window.Owner.Add<ScrollView>();
        scroll.Content = content.Rect;
        scroll.Horizontal = false;
        list = content.Add<DynamicCulledListLayouter>();
    }

    public void Dispose()
    {
        Assert.Silent(game.Errors);
        game.Dispose();
    }

    Row[] Fill(int count)
    {
        var rows = Enumerable.Range(0, count).Select(i => new Row(this, i)).ToArray();
        foreach (var row in rows)
            list.AddListElement(row);
        game.Step(0.1f);
        return rows;
    }

    /// <summary>The height of a row's centre above the centre of the window.</summary>
    float HeightOf(Row row) => window.InverseTransformPoint(shown[row].Position).Y;

    /// <summary>Asserts that rows fill the window without gaps, with no more than one row outside at each end.</summary>
    void AssertFilled()
    {
        var places = shown.Values.Select(r => window.InverseTransformPoint(r.Position).Y).Order().ToArray();
        Assert.All(places.Zip(places.Skip(1)), pair => Assert.Equal(RowHeight + Spacing, pair.Second - pair.First, 0.01f));
        Assert.InRange(shown.Count, 8, 11);
        Assert.True(places[0] - RowHeight / 2 - Spacing <= -500 && places[^1] + RowHeight / 2 + Spacing >= 500, string.Join(' ', places));
    }

    [Fact]
    public void Only_rows_in_view_exist_at_any_scroll_position()
    {
        var rows = Fill(10_000);
        AssertFilled();
        foreach (int index in (int[])[5000, 9_999, 0, 42])
        {
            list.JumpTo(index);
            game.Step(0.1f);
            Assert.Contains(rows[index], shown.Keys);
            AssertFilled();
        }

        // Away from both ends, the row is centred.
        Assert.Equal(0, HeightOf(rows[42]), 1f);
        Assert.Equal(shown.Keys.Min(r => r.Number), list.FirstVisibleListIndex);
        Assert.Equal(shown.Keys.Max(r => r.Number), list.LastVisibleListIndex);
    }

    [Fact]
    public void Jump_reaches_its_row_even_if_others_are_much_larger_than_estimated()
    {
        Row[] rows = [.. Enumerable.Range(0, 60).Select(i => new Row(this, i, i % 2 == 0 ? 900 : RowHeight))];
        foreach (var row in rows)
            list.AddListElement(row);
        list.JumpTo(59);
        list.JumpTo(1);
        Assert.Equal(0, HeightOf(rows[1]), 1f);
    }

    [Fact]
    public void Visible_rows_stay_in_place_when_others_are_added_removed_or_resized()
    {
        var rows = Fill(1000);
        list.JumpTo(500);
        game.Step(0.1f);
        float height = HeightOf(rows[500]);

        list.InsertListElement(3, new Row(this, -1));
        list.RemoveListElement(10);
        list.RemoveListElement(rows[999]);
        game.Step(0.1f);
        Assert.Equal(height, HeightOf(rows[500]), 0.01f);
        AssertFilled();

        shown[rows[497]].SizeDelta = new(10, 300);
        game.Step(0.1f);
        game.Step(0.1f);
        Assert.Equal(999, list.Count);
        Assert.True(HeightOf(rows[498]) - HeightOf(rows[497]) > 200);
    }

    [Fact]
    public void The_content_is_as_long_as_its_rows_if_a_new_window_size_changes_them()
    {
        var rows = Fill(20);
        list.JumpTo(0);
        list.JumpTo(19);
        float length = list.Rect.Size.Y;
        // A text in the row needs another line in the narrower window.
        shown[rows[19]].SizeDelta = new(10, RowHeight + 50);
        window.SizeDelta = new(300, 1000);
        list.ImmediateUpdate();
        Assert.Equal(length + 50, list.Rect.Size.Y);
    }

    [Fact]
    public void Drag_follows_the_finger_while_new_rows_come_into_view()
    {
        var rows = Fill(1000);
        list.JumpTo(500);
        game.Step(0.1f);
        float height = HeightOf(rows[500]);
        var finger = new PointerEvent { Position = new(540, 960) };
        scroll.OnBeginDrag(finger);
        for (int i = 0; i < 10; i++)
        {
            finger.Position -= new Vector2(0, 30);
            scroll.OnDrag(finger);
            game.Step(0.02f);
        }
        Assert.Equal(height - 300, HeightOf(rows[500]), 0.5f);
        AssertFilled();
    }

    [Fact]
    public void Reordered_rows_keep_their_elements_and_glide_into_place()
    {
        var rows = Fill(5);
        var before = shown.ToDictionary();
        bool isOver = false;
        list.SyncList(rows.Reverse().ToArray(), animate: true);
        list.OnFinishedAllAnimations(() => isOver = true);
        game.Step(0.02f);
        Assert.Equal(before, shown);
        Assert.False(isOver);
        Assert.True(HeightOf(rows[0]) < HeightOf(rows[4]));

        for (int i = 0; i < 3000 && !isOver; i++)
            game.Step(0.03f);
        Assert.True(isOver);
        Assert.True(HeightOf(rows[0]) > HeightOf(rows[1]) && HeightOf(rows[3]) > HeightOf(rows[4]));

        Assert.Throws<ArgumentException>(() => list.SyncList([rows[0], rows[0]], animate: false));
        Assert.Equal(5, list.Count);
        list.SyncList([rows[2]], animate: false);
        game.Step(0.02f);
        Assert.Equal([rows[2]], shown.Keys);
    }

    [Fact]
    public void Scrolling_reaches_the_row_but_never_passes_the_end()
    {
        var rows = Fill(200);
        var coroutine = scroll.StartRoutine(list.ScrollToRoutine(150, 0.5f, maxVelocity: 400, maxAcceleration: 2000, approachFactor: 0.01f));
        for (int i = 0; i < 600 && coroutine.IsRunning; i++)
            game.Step(0.03f);
        Assert.False(coroutine.IsRunning);
        Assert.Equal(0, HeightOf(rows[150]), 2f);

        list.JumpTo(199);
        game.Step(0.1f);
        Assert.Equal(500 - RowHeight / 2, HeightOf(rows[199]), 1f);
    }
}
