using System.Numerics;
using Quorvel.Engine;
using Quorvel.ItemAnimation;

namespace Quorvel.Tests.ItemAnimation;

public sealed class PoolTests
{
    static readonly string flight = AnimationStage.Item("<Move duration=\"0.1\" value=\"3,0,0\"/>", "", "Item").Replace("<Object", "<Object pos=\"1,2,0\"");

    static IItemAnimationObjectPool Pool => ItemAnimationObjectPool.Instance;

    [Fact]
    public void Finished_item_is_pooled_a_frame_later_and_reused_with_its_original_transform()
    {
        using var stage = new AnimationStage(("Item", flight));
        var item = Pool.Get("Item")!;
        item.Play();
        stage.Game.RunUntil(() => !item.IsPlaying, 1);
        Assert.Equal((true, false, 0, 1), (item.IsPooled, item.Owner.ActiveSelf, Pool.PooledObjectCount, Pool.ActiveObjectCount));
        item.Play();
        Assert.Contains("currently pooled", Assert.Single(stage.Game.Errors));

        stage.Game.Frame();
        Assert.Equal((1, 1, 0), (Pool.PooledObjectCount, Pool.PooledRootsCount, Pool.ActiveObjectCount));
        var parent = new SceneObject("Parent").Transform;
        parent.Position = new(10, 0, 0);
        Assert.Same(item, Pool.Get("Item", out var taken, parent));
        Assert.Equal((new Vector3(11, 2, 0), true, 0), (taken!.Transform.Position, taken.ActiveInHierarchy, Pool.PooledObjectCount));
    }

    [Fact]
    public void Pool_forgets_only_the_specified_instances()
    {
        using var stage = new AnimationStage(("Item", flight), ("Other", flight));
        var items = Enumerable.Range(0, 3).Select(_ => Pool.Get("Item")!).ToArray();
        var (other, active) = (Pool.Get("Other")!, Pool.Get("Other")!);
        foreach (var item in items) Pool.Release(item, releaseImmediately: true);
        Pool.Release(other, releaseImmediately: true);
        Pool.Release(other, releaseImmediately: true);

        Pool.Unhinge("Item", items[1], null);
        Assert.Equal((3, 3), (Pool.PooledObjectCount, Pool.PooledRootsCount));
        Pool.UnhingeAndReleaseAllInstancesForAsset("Item");
        stage.Game.Frame();
        Assert.Equal((1, false, true), (Pool.PooledObjectCount, items[0].IsAlive(), items[1].IsAlive()));

        Pool.Clear(cancelPendingLoadOperations: true, destroyActiveAssets: true);
        stage.Game.Frame();
        Assert.Equal((0, 0, false, false), (Pool.PooledObjectCount, Pool.ActiveObjectCount, other.IsAlive(), active.IsAlive()));
        Assert.Silent(stage.Game.Errors);
    }

    [Fact]
    public void Missing_template_is_an_error()
    {
        using var stage = new AnimationStage(("Item", flight));
        Assert.Throws<FileNotFoundException>(() => Pool.Get("Itm"));
        Assert.Equal(0, Pool.ActiveObjectCount);
    }

    [Fact]
    public void Pool_is_destroyed_with_its_scene_and_starts_empty_in_the_next()
    {
        using var stage = new AnimationStage(("Item", flight));
        var first = Scenes.Active;
        var battle = Scenes.Create("Battle");
        Scenes.SetActive(battle);
        var (pooled, flying) = (Pool.Get("Item")!, Pool.Get("Item")!);
        Pool.Release(pooled, releaseImmediately: true);
        flying.Play();
        Scenes.SetActive(first);
        Scenes.Unload(battle);
        stage.Game.Step(0.1f);
        Assert.Equal((0, 0, 0), (Pool.PooledObjectCount, Pool.PooledRootsCount, Pool.ActiveObjectCount));

        var next = Pool.Get("Item")!;
        next.Play();
        stage.Game.Step(1);
        Assert.Equal((1, 1), (Pool.PooledObjectCount, Pool.PooledRootsCount));
        Assert.Silent(stage.Game.Errors);
    }

    [Fact]
    public void Instances_active_in_the_pool_neither_play_nor_serve_as_targets()
    {
        using var stage = new AnimationStage(
            ("ItemAnimationConfig.json", """{ "$type": "ItemAnimationConfig", "poolMode": "Active" }"""),
            ("Item", """
                <Object name="Item"><TargetItem targetId="1,1"/><ItemAnimationContainer autoPlay="true"><animation><Manual/></animation></ItemAnimationContainer></Object>
                """));
        var (ship, sailor) = (Pool.Get("Item")!, Pool.Get("Item")!);
        ItemAnimationUtils.SetParentTransform(sailor.Owner.Transform, ship.Owner.Transform, sailor, worldPositionStays: false);
        Assert.True(ship.IsPlaying && sailor.IsPlaying);

        Pool.Release(ship, releaseImmediately: true);
        stage.Game.Frame();
        Assert.Equal((2, 2, 0), (Pool.PooledObjectCount, Pool.PooledRootsCount, Pool.ActiveObjectCount));
        Assert.Equal((true, false, false), (ship.Owner.ActiveInHierarchy, ship.IsPlaying, TargetManager.IsTargetRegistered(new(1, 1))));

        Assert.Same(sailor, Pool.Get("Item"));
        Assert.Equal((true, true), (sailor.IsPlaying, TargetManager.IsTargetRegistered(new(1, 1))));
        Assert.Silent(stage.Game.Errors);
    }

    [Fact]
    public void Spawned_instances_have_their_own_targets_and_stop_with_their_spawner()
    {
        using var stage = new AnimationStage(
            ("Item", AnimationStage.Item("<Manual/>", "")),
            ("Bag", AnimationStage.Item(
                "<Sequence><SpawnByName resourcePath=\"Item\" numInstances=\"3\" increment=\"1,0,0\" optionalTargetIds=\"1,1 1,2\" "
                + "synchronizationIdSetting=\"ExplicitWithIncrement\" explicitSynchronizationId=\"10\"/><Manual/></Sequence>", "actionOnFinish=\"None\" targetId=\"1,9\"")));
        var bag = stage.Make("Bag");
        bag.Play();
        var coins = Pool.ActiveObjects.ConvertAll(o => o.Get<ItemAnimationContainer>()!);
        Assert.Equal([(0, new(1, 1), 10), (1, new(1, 2), 11), (2, new(1, 9), 12)],
            coins.Select(c => (c.Owner.Transform.LocalPosition.X, c.TargetId, c.SynchronizationId)));
        Assert.All(coins, c => Assert.Same(bag.Owner, c.Owner.Transform.Parent!.Owner));

        bag.Paused = true;
        Assert.All(coins, c => Assert.True(c.Paused));
        bag.Stop(stopDependents: true, forceStop: true);
        stage.Game.Frame();
        stage.Game.Frame();
        Assert.Equal((0, 3), (Pool.ActiveObjectCount, Pool.PooledObjectCount));
    }

    [Fact]
    public void Reused_instance_no_longer_stops_with_its_former_spawner()
    {
        using var stage = new AnimationStage(
            ("Item", flight),
            ("Bag", AnimationStage.Item("<Sequence><SpawnByName resourcePath=\"Item\"/><Manual/></Sequence>", "actionOnFinish=\"None\"")));
        var bag = stage.Make("Bag");
        bag.Play();
        stage.Game.RunUntil(() => Pool.PooledObjectCount == 1, 1);

        var coin = Pool.Get("Item")!;
        coin.Play();
        bag.Paused = true;
        Assert.False(coin.Paused);
        bag.Stop(stopDependents: true, forceStop: true);
        Assert.True(coin.IsPlaying);
    }

    [Fact]
    public void Log_lines_contain_the_pools_counts_and_become_errors_on_leaks()
    {
        using var stage = new AnimationStage(("Item", flight));
        var logger = ItemAnimationServices.Logger;
        List<string> lines = [];
        Diagnostics.Sink = (kind, text, _) => lines.Add($"{kind} {text}");
        var (item, other) = (Pool.Get("Item")!, Pool.Get("Item")!);
        Pool.Release(item, releaseImmediately: true);
        logger.Log("hello");
        logger.LogWarning("look", other);
        logger.Log("unheard", Severity.Verbose);
        item.Transform.SetParent(null);
        logger.Log("hello");

        Assert.Equal("Log ~ItemAnimation: 0 hello active:1 pooled:1 roots:1", lines[0]);
        Assert.Equal("Warning ~ItemAnimation: 0 look 'Item', parent '<null>' target i:0, g:0, reg:false active:1 pooled:1 roots:1", lines[1]);
        Assert.StartsWith("Error ~ItemAnimation: 0 hello active:1 pooled:1 roots:0 DIVERGES!", lines[2]);
        Assert.Contains("Only found in Objects:\nItem\n", lines[2]);
        EngineObject.DestroyNow(item.Owner);
        logger.Log("hello");
        Assert.StartsWith("Error ~ItemAnimation: 0 hello active:1 pooled:1 roots:0INTERNAL ERROR: Pooled counters out of sync:\npooledObjects.Count:0 ", lines[3]);
        Assert.Equal(4, lines.Count);
        Assert.Equal("<i><u>Things</u></i>\nA(2)\nB\n", ItemAnimationStatsPanel.GetObjectsString("Things", [new("B"), new("A"), new("A")]));
    }
}
