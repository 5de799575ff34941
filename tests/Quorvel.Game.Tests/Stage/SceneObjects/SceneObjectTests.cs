using Quorvel.Engine;
using Quorvel.SceneObjects;
using Quorvel.Tests.ItemAnimation;

namespace Quorvel.Tests.SceneObjects;

public sealed class SceneObjectTests
{
    [Theory]
    [InlineData(10, 10, 5, RectVisibility.Inside)]
    [InlineData(95, 10, 10, RectVisibility.Partial)]
    [InlineData(95, 95, 5, RectVisibility.Partial)]
    [InlineData(200, 0, 5, RectVisibility.Outside)]
    [InlineData(-50, -50, 200, RectVisibility.Outside)]
    public void Visibility_in_a_rectangle_is_inside_partial_or_outside(float x, float y, float size, RectVisibility seen) =>
        Assert.Equal(seen, new RectF(x, y, size, size).IsVisibleInRect(new RectF(0, 0, 100, 100)));

    [Theory]
    [InlineData("#3B1E15", 59, 30, 21, 255)]
    [InlineData("#3b1e1580", 59, 30, 21, 128)]
    [InlineData("3B1E15", 255, 255, 255, 255)]
    [InlineData("#3B1E1", 255, 255, 255, 255)]
    [InlineData("#3B1E1G", 255, 255, 255, 255)]
    public void Hex_colours_are_parsed_and_invalid_ones_give_white(string text, int r, int g, int b, int a) =>
        Assert.Equal(ColorHelper.ColorFromRGBA(r, g, b, a), ColorHelper.ColorFromHexString(text));

    [Fact]
    public void FindDeep_returns_the_nearest_object_with_the_name()
    {
        using var game = HeadlessHost.Start();
        SceneObject Below(Transform parent, string name)
        {
            var made = new SceneObject(name);
            made.Transform.SetParent(parent);
            return made;
        }
        var house = new SceneObject("House").Transform;
        var room = Below(house, "Room").Transform;
        Below(room, "Lamp");
        var lamp = Below(house, "Lamp").Transform;

        Assert.Same(lamp, house.FindDeep("Lamp"));
        Assert.Same(house, house.FindDeep("House"));
        Assert.Null(house.FindDeep("Cellar"));
    }

    [Fact]
    public void Lower_sprites_are_drawn_in_front()
    {
        using var stage = new AnimationStage(("Figure", "<Object name=\"Figure\"><SpriteRenderer/><OrderInLayerControlledByPosition startValue=\"5\"/></Object>"));
        var figure = Packaged.Load<SceneObject>("Figure")!.Clone();
        foreach (var (y, order) in new[] { (0.5f, -55), (1.234f, -128), (-2, 195) })
        {
            figure.Transform.Position = new(0, y, 0);
            stage.Game.Frame();
            Assert.Equal(order, figure.Get<SpriteRenderer>()!.SortingOrder);
        }
    }

    [Fact]
    public void Rectangles_with_a_negative_size_behave_like_others()
    {
        var rect = new RectInt(2, 2, -2, -2);

        Assert.False(rect.Overlaps(new(2, 0, 2, 2)));
        Assert.True(rect.Overlaps(new(1, 1, 2, 2)));
        Assert.Equal(new RectInt(0, -1, 5, 3), rect.Encapsulate((5, -1)));
        Assert.Equal([(1, 1), (2, 1), (1, 2), (2, 2)], new RectInt(2, 2, -1, -1).AllPositionsWithinIncludingBounds());
    }

    [Theory]
    [InlineData(1 / 30f)]
    [InlineData(0.07f)]
    public void Text_ticker_speed_does_not_depend_on_the_frame_rate(float frame)
    {
        using var game = HeadlessHost.Start();
        var text = new SceneObject("Text", asRect: true).Add<Text>();
        text.Content = new string('x', 120);
        var ticker = text.Owner.Add<RichTextTicker>();

        ticker.StartTicker();
        for (float time = 0; time < 1; time += frame)
            game.Frame(frame);
        Assert.InRange(text.MaxVisibleCharacters, 60, 60 + 60 * frame + 1);
        Assert.False(ticker.IsTickerAnimationFinished);
        for (float time = 0; time < 1.1f; time += frame)
            game.Frame(frame);
        Assert.True(ticker.IsTickerAnimationFinished);

        ticker.StartTicker();
        ticker.StopTicker();
        Assert.Equal(120, text.MaxVisibleCharacters);
    }
}
