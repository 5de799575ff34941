using System.Globalization;

namespace Quorvel.Engine.Tests;

public class CurveTests
{
    [Theory]
    [InlineData("0:0 1:1", 0.5f, 0.5f)]
    [InlineData("0:0 1:1", 0.1f, 0.028f)]          // slope 0 at both ends
    [InlineData("0:0 0.5:1.2 1:1", 0.5f, 1.2f)]
    [InlineData("linear 0:0 2:4", 0.5f, 1)]
    [InlineData("step 0:3 1:5", 0.99f, 3)]
    [InlineData("step 0:3 1:5", 7, 5)]             // constant after the end
    [InlineData("0.5:2 1:1", 0, 2)]                // and before the start
    [InlineData("OutQuad", 0.5f, 0.75f)]
    public void A_curve_passes_through_its_keys_and_is_constant_beyond_them(string text, float t, float expected)
    {
        var before = CultureInfo.CurrentCulture;
        CultureInfo.CurrentCulture = new("de-DE");
        try { Assert.Equal(expected, Curve.Parse(text).Evaluate(t), 3); }
        finally { CultureInfo.CurrentCulture = before; }
    }

    [Fact]
    public void A_smooth_curve_never_overshoots_its_keys()
    {
        (float Time, float Value)[] keys = [(0, 0), (0.1f, 1), (0.3f, 1), (0.5f, 0.9f), (0.6f, 0), (0.7f, 1), (1.2f, 1.1f)];
        var c = new Curve(CurveKind.Smooth, keys);
        for (int i = 1; i < keys.Length; i++)
        {
            var (a, b) = (keys[i - 1], keys[i]);
            for (float x = 0; x <= 1; x += 0.05f)
                Assert.InRange(c.Evaluate(a.Time + (b.Time - a.Time) * x), MathF.Min(a.Value, b.Value) - 1e-4f, MathF.Max(a.Value, b.Value) + 1e-4f);
        }
    }

    [Fact]
    public void Every_ease_begins_at_0_and_ends_at_1()
    {
        foreach (var kind in Enum.GetValues<EaseKind>())
        {
            Assert.Equal(0, Easing.Get(kind, 0), 3);
            Assert.Equal(1, Easing.Get(kind, 1), 3);
        }
        Assert.True(Easing.Get(EaseKind.OutBack, 0.6f) > 1.05f);
    }

    [Theory]
    [InlineData("")]
    [InlineData("0:0 1")]
    [InlineData("smoothly 0:0 1:1")]
    public void An_invalid_curve_is_rejected_with_an_example(string text) =>
        Assert.Contains("0.5:1.2", Assert.Throws<FormatException>(() => Curve.Parse(text)).Message);
}
