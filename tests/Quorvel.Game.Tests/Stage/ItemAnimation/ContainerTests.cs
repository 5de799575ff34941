using System.Numerics;
using Quorvel.Engine;
using Quorvel.ItemAnimation;

namespace Quorvel.Tests.ItemAnimation;

public sealed class ContainerTests
{
    static readonly TargetId counter = new(3, 1);

    [Fact]
    public void Stopped_item_plays_its_interrupt_animation_from_the_next_tick()
    {
        using var stage = new AnimationStage(("Item", """
            <Object name="Item"><ItemAnimationContainer actionOnFinish="None">
              <animation><Move duration="10" value="10,0,0"/></animation>
              <optionalInterruptAnim><Sequence><SetPosition duration="0" value="0,5,0"/><Pause/></Sequence></optionalInterruptAnim>
            </ItemAnimationContainer></Object>
            """));
        var item = stage.Make();
        List<int> finished = [];
        item.OnFinishFn = (_, id) => finished.Add(id);
        item.Play(42);
        item.Play(43);
        item.UpdateAnimation(1);

        item.Stop(stopDependents: false, forceStop: false);
        Assert.Equal((true, 0), (item.IsPlaying, item.Transform.Position.Y));
        item.UpdateAnimation(0.1f);
        Assert.Equal((true, 5), (item.IsPlayingInterruptAnimation, item.Transform.Position.Y));
        Assert.Empty(finished);

        item.Stop(stopDependents: false, forceStop: false);
        Assert.False(item.IsPlaying);
        Assert.Equal([42], finished);
    }

    [Fact]
    public void Only_playing_items_are_ticked()
    {
        using var stage = new AnimationStage("<FlyToTarget/>", "actionOnFinish=\"None\" onTargetLost=\"Stop\"");
        var ticker = new ListingTicker();
        ItemAnimationServices.ItemAnimationTicker = ticker;
        var item = stage.Make();
        item.TargetId = counter;
        item.Play();
        Assert.Empty(ticker.Callbacks);

        AnimationStage.MakeTarget(counter, default);
        item.Play();
        Assert.Single(ticker.Callbacks);
        item.Paused = true;
        Assert.Empty(ticker.Callbacks);
        item.Paused = false;
        Assert.Single(ticker.Callbacks);
        item.Owner.SetActive(false);
        Assert.Empty(ticker.Callbacks);
    }

    sealed class ListingTicker : IItemAnimationTicker
    {
        public HashSet<Action<float>> Callbacks { get; } = [];
        public void Subscribe(Action<float> callback) => Callbacks.Add(callback);
        public void Unsubscribe(Action<float> callback) => Callbacks.Remove(callback);
    }

    [Fact]
    public void Coins_are_counted_once_whether_they_arrive_or_are_stopped()
    {
        using var stage = new AnimationStage("<FlyToTarget followTarget=\"true\" offset=\"0,0.5,0\"/>", "actionOnFinish=\"None\" optionalAmount=\"4\"");
        var target = new SceneObject("Counter").Add<TargetItemProgressText>();
        target.Text = target.Owner.Add<Text>();
        target.MaxAmount = 10;
        target.TargetId = counter;
        var reached = 0;
        target.OnMaxReachedFn = _ => reached++;

        var (first, second, third) = (stage.Make(), stage.Make(), stage.Make());
        foreach (var coin in new[] { first, second, third })
        {
            coin.TargetId = counter;
            coin.Play();
        }
        for (int i = 0; i < 4; i++)
        {
            target.Transform.Position += new Vector3(1, 0, 0);
            stage.Game.Frame(0.25f);
        }
        second.Stop(stopDependents: false, forceStop: true);
        Assert.Equal("4/10", target.Text.Content);
        third.Owner.SetActive(false);
        Assert.Equal((8, 0), (target.Amount, reached));
        target.Transform.Position = new(7, 1, 0);
        stage.Game.Frame(0.25f);
        Assert.Equal(("12/10", 1), (target.Text.Content, reached));
        Assert.True(Vector3.Distance(new(7, 1.5f, 0), first.Transform.Position) < 1e-4f, $"it ended at {first.Transform.Position}");

        stage.Game.Frame(0.25f);
        Assert.Equal(12, target.Amount);
    }

    [Theory]
    [InlineData("DoNothing", "ByContainer", true, 0)]
    [InlineData("Stop", "ByContainer", false, 0)]
    [InlineData("DoNothing", "Stop", false, 0)]
    [InlineData("DoNothing", "NextStep", true, 9)]
    public void Lost_target_is_handled_as_configured(string container, string step, bool runs, float x)
    {
        using var stage = new AnimationStage(
            $"<Sequence><FlyToTarget><specialSettings onTargetLost=\"{step}\"/></FlyToTarget><SetPosition value=\"9,0,0\" duration=\"0\"/>"
                + "<Manual><specialSettings onTargetLost=\"DoNothing\"/></Manual></Sequence>",
            $"actionOnFinish=\"None\" onTargetLost=\"{container}\"");
        var target = AnimationStage.MakeTarget(counter, new(8, 0, 0));
        var item = stage.Make();
        item.TargetId = counter;
        item.Play();
        target.Enabled = false;
        item.UpdateAnimation(0.5f);
        Assert.Equal((runs, x, true), (item.IsPlaying, item.Transform.Position.X, item.IsTargetLost));
    }

    [Fact]
    public void Newest_target_wins_and_a_group_covers_missing_ids()
    {
        using var stage = new AnimationStage(("Group", "<Object name=\"Group\"><TargetItem registerAsGroup=\"true\" targetId=\"3,50\"/></Object>"));
        var (old, young) = (AnimationStage.MakeTarget(counter, default), AnimationStage.MakeTarget(counter, default));
        Assert.Same(young, TargetManager.FindTarget(counter));
        young.Enabled = false;
        Assert.Same(old, TargetManager.FindTarget(counter));
        old.TargetId = TargetId.Invalid;
        Assert.Null(TargetManager.FindTarget(counter));
        var group = Packaged.Load<SceneObject>("Group")!.Clone();
        Assert.Same(group, TargetManager.FindTarget(counter)!.Owner);
        Assert.Null(TargetManager.FindTarget(new(4, 1)));
        Assert.Null(TargetManager.FindTarget(TargetId.Invalid));

        // A negative id overwrites the group.
        Assert.Equal<long>(new TargetId(5, -1), new TargetId(7, -1));
        Assert.Equal(new TargetId(5, 8), new TargetId((long)new TargetId(5, 8)));
    }
}
