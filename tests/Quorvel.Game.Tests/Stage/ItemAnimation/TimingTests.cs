using System.Numerics;
using Quorvel.Engine;
using Quorvel.ItemAnimation;

namespace Quorvel.Tests.ItemAnimation;

public sealed class TimingTests
{
    [Fact]
    public void Step_shows_the_time_before_each_tick_and_passes_on_the_rest()
    {
        using var stage = new AnimationStage("<Sequence><Move value=\"1,0,0\"/><Move value=\"0,1,0\"/></Sequence>");
        var item = stage.Make();
        item.Play();
        List<Vector3> seen = [];
        for (int i = 0; i < 7; i++)
        {
            item.UpdateAnimation(0.3f);
            seen.Add(item.Transform.Position);
        }
        // The first step ends in the tick that starts at 1.2 s, and leaves 0.2 s to the second one.
        Assert.Equal([new(0, 0, 0), new(0.3f, 0, 0), new(0.6f, 0, 0), new(0.9f, 0, 0), new(1, 0, 0), new(1, 0.2f, 0), new(1, 0.5f, 0)], seen, Near);
    }

    [Fact]
    public void Speed_change_affects_the_running_step()
    {
        using var stage = new AnimationStage("<Move duration=\"4\" value=\"4,0,0\"/>");
        var item = stage.Make();
        item.Play();
        item.UpdateAnimation(1);
        item.SpeedMultiplier = 2;
        item.UpdateAnimation(0.5f);
        Assert.Equal(2, item.Transform.Position.X, 5);
        item.UpdateAnimation(0.5f);
        item.UpdateAnimation(0);
        Assert.Equal(4, item.Transform.Position.X, 5);
        Assert.False(item.IsPlaying);
    }

    [Theory]
    [InlineData("<SetPosition duration=\"0\" value=\"5,0,0\"/>", 0, 5, false)]
    [InlineData("<SetPosition duration=\"2\" useStartValue=\"true\" startValue=\"2,0,0\" value=\"4,0,0\" repeat=\"PingPong\"/>", 2.5f, 3.5f, true)]
    [InlineData("<Move duration=\"1\" value=\"2,0,0\" repeat=\"Loop\"/>", 2.5f, 5, true)]
    [InlineData("<Move duration=\"1\" value=\"2,0,0\" repeat=\"PingPong\"/>", 1.75f, 0.5f, true)]
    [InlineData("<Move duration=\"1\" value=\"2,0,0\" eases=\"InQuad\"/>", 0.5f, 0.5f, true)]
    [InlineData("<Move duration=\"1\" value=\"2,0,0\"><eases><item mirror=\"true\"/></eases></Move>", 0.75f, 1, true)]
    [InlineData("<Move duration=\"1\" value=\"2,0,0\"><eases><item type=\"Manual\" animationCurve=\"linear 0:0 1:3\"/></eases></Move>", 0.5f, 3, true)]
    public void Step_position_matches_its_elapsed_time(string step, float seconds, float x, bool runs)
    {
        using var stage = new AnimationStage(step);
        var item = stage.Make();
        item.Play();
        for (float left = seconds; left > 0; left -= 0.25f) item.UpdateAnimation(0.25f);
        item.UpdateAnimation(0);
        Assert.Equal(x, item.Transform.Position.X, 4);
        Assert.Equal(runs, item.IsPlaying);
    }

    [Fact]
    public void Manual_ease_without_a_curve_is_reported_when_its_file_is_loaded()
    {
        using var stage = new AnimationStage("<Move><eases><item type=\"Manual\"/></eases></Move>");
        Assert.EndsWith("needs an animationCurve", Assert.Throws<AuthoringException>(() => stage.Make()).Message);
    }

    [Fact]
    public void Eases_go_from_0_to_1()
    {
        foreach (var type in Enum.GetValues<EaseType>())
        {
            if (type is EaseType.Manual or EaseType.Always or EaseType.Never) continue;
            var ease = new Ease { Type = type };
            Assert.Equal(0, ease.Evaluate(0), 5);
            Assert.Equal(1, ease.Evaluate(1), 5);
        }
        (EaseType Type, float T, float Value)[] points =
        [
            (EaseType.Rectangle, 0.5f, 1), (EaseType.InSine, 0.5f, 0.29289f), (EaseType.OutQuad, 0.25f, 0.4375f), (EaseType.InOutCubic, 0.25f, 0.0625f),
            (EaseType.InCirc, 0.6f, 0.2f), (EaseType.InOutCirc, 0.3f, 0.1f), (EaseType.OutBounce, 0.5f, 0.765625f), (EaseType.InOutBounce, 0.5f, 0.5f),
            (EaseType.Always, 0, 1), (EaseType.Never, 1, 0), ((EaseType)99, 0.3f, 1)
        ];
        foreach (var (type, t, value) in points) Assert.Equal(value, new Ease { Type = type }.Evaluate(t), 4);

        // When the time restarts, the rest of the previous loop is included.
        var progress = new Ease();
        Assert.Equal([0.4f, 0.5f, 0.2f], new[] { 0.4f, 0.9f, 0.1f }.Select(progress.EvaluateProgress), (a, b) => MathF.Abs(a - b) < 1e-5f);
    }

    static bool Near(Vector3 a, Vector3 b) => Vector3.Distance(a, b) < 1e-5f;
}
