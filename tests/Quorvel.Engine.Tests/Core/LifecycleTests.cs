namespace Quorvel.Engine.Tests;

public sealed class LifecycleTests : IDisposable
{
    readonly HeadlessHost game = HeadlessHost.Start();

    public LifecycleTests() => Recorder.Seen.Clear();
    public void Dispose() => game.Dispose();

    static SceneObject Make(string name, SceneObject? parent = null, bool active = true)
    {
        var o = SceneObject.Dormant(name);
        o.SetActive(active);
        o.Add<Recorder>();
        if (parent != null) o.Transform.SetParent(parent.Transform, false);
        return o;
    }

    /// <summary>root / (a / a1, b off / b1, c)</summary>
    static SceneObject Tree()
    {
        var root = Make("root");
        Make("a1", Make("a", root));
        Make("b1", Make("b", root, active: false));
        Make("c", root).Get<Recorder>()!.Enabled = false;
        return root;
    }

    static SceneObject Alive(SceneObject dormant, SceneObject? parent = null)
    {
        Lifecycle.Place(dormant, Scenes.Active);
        Lifecycle.Awaken(dormant, parent?.Transform, false);
        return dormant;
    }

    [Fact]
    public void Trees_are_created_before_they_are_enabled_and_inactive_parts_on_first_activation()
    {
        var root = Alive(Tree());
        Assert.Equal(["root.Created", "a.Created", "a1.Created", "c.Created", "root.Enabled", "a.Enabled", "a1.Enabled"], Recorder.Take());

        game.Frame();
        Assert.Equal(["root.Start", "a.Start", "a1.Start", "root.Update", "a.Update", "a1.Update", "root.Late", "a.Late", "a1.Late"], Recorder.Take());

        root.Transform.Find("b")!.Owner.SetActive(true);
        Assert.Equal(["b.Created", "b1.Created", "b.Enabled", "b1.Enabled"], Recorder.Take());

        root.SetActive(false);
        Assert.Equal(["root.Disabled", "a.Disabled", "a1.Disabled", "b.Disabled", "b1.Disabled"], Recorder.Take());

        root.SetActive(true);
        game.Frame();
        Assert.Equal(["root.Enabled", "a.Enabled", "a1.Enabled", "b.Enabled", "b1.Enabled", "b.Start", "b1.Start"], Recorder.Take()[..7]);

        EngineObject.DestroyNow(root);
        Assert.Equal(["root.Disabled", "a.Disabled", "a1.Disabled", "b.Disabled", "b1.Disabled",
            "root.Destroyed", "a.Destroyed", "a1.Destroyed", "b.Destroyed", "b1.Destroyed", "c.Destroyed"], Recorder.Take());
    }

    [Fact]
    public void Reparenting_updates_activity_and_OnDestroyed_reaches_components_that_were_never_active()
    {
        var (on, off) = (Alive(Make("on")), Alive(Make("off", active: false)));
        var child = Alive(Make("child"), off);
        Recorder.Take();

        child.Transform.SetParent(on.Transform);
        child.Transform.SetParent(off.Transform);
        Assert.Equal(["child.Created", "child.Enabled", "child.Disabled"], Recorder.Take());

        Alive(Make("unborn"), off);
        EngineObject.Destroy(off);
        game.Frame();
        Assert.Equal(["off.Destroyed unborn", "child.Destroyed", "unborn.Destroyed unborn"], Recorder.Take().Where(s => s.Contains("Destroyed")));
    }

    [Fact]
    public void OnEnabled_and_OnDisabled_alternate_when_components_switch_themselves_in_hooks()
    {
        var tree = Tree();
        var (root, a1) = (tree.Get<Recorder>()!, tree.Transform.Find("a/a1")!.Get<Recorder>()!);
        a1.On["Enabled"] = () =>
        {
            tree.SetActive(false);
            Recorder.Seen.Add(a1.IsActiveAndEnabled ? "still on" : "off at once");
        };
        Alive(tree);
        Assert.Equal(["root.Enabled", "a.Enabled", "a1.Enabled", "off at once", "root.Disabled", "a.Disabled", "a1.Disabled"], Recorder.Take()[4..]);

        // Deactivated in an ancestor's OnEnabled, before its own: it gets neither hook.
        a1.On.Clear();
        root.On["Enabled"] = () => a1.Owner.SetActive(false);
        tree.SetActive(true);
        Assert.Equal(["root.Enabled", "a.Enabled"], Recorder.Take());

        root.On["Enabled"] = () => root.Enabled = false;
        root.On["Disabled"] = () => root.Enabled = true;
        root.Enabled = false;
        Assert.Contains("keeps activating and deactivating itself", Assert.Single(game.Errors));
    }

    [Fact]
    public void Throwing_or_destroying_hooks_do_not_stop_the_others()
    {
        var root = Alive(Make("root"));
        var (bad, killer, last) = (Make("bad"), Make("killer"), Make("last"));
        bad.Get<Recorder>()!.On["Created"] = () => throw new InvalidDataException("my fault");
        killer.Get<Recorder>()!.On["Update"] = () => EngineObject.DestroyNow(bad);
        foreach (var o in new[] { bad, killer, last }) Alive(o, root);
        Recorder.Take();

        game.Frame();
        Assert.Contains("root/bad: System.IO.InvalidDataException: my fault", Assert.Single(game.Errors));
        Assert.Equal(["root.Update", "bad.Update", "killer.Update", "bad.Disabled", "bad.Destroyed", "last.Update", "root.Late", "killer.Late", "last.Late"],
            Recorder.Take()[4..]);

        // A component that destroys an ancestor in its own hook still finishes the hook.
        last.Get<Recorder>()!.On["Disabled"] = () =>
        {
            EngineObject.DestroyNow(root);
            Assert.True(root.IsAlive());
        };
        last.SetActive(false);
        game.Frame();
        Assert.False(root.IsAlive() || killer.IsAlive());
        Assert.Single(game.Errors);
    }

    [Fact]
    public void An_object_that_activates_its_parent_in_OnDestroyed_is_not_enabled_with_it()
    {
        var root = Alive(Make("root"));
        var child = Alive(Make("child"), root);
        root.SetActive(false);
        Recorder.Take();
        child.Get<Recorder>()!.On["Destroyed"] = () => root.SetActive(true);
        EngineObject.DestroyNow(child);
        Assert.Equal(["child.Destroyed", "root.Enabled"], Recorder.Take());
    }

    [Fact]
    public void Destroyed_objects_live_until_the_frame_ends_and_cannot_be_found_or_changed_afterwards()
    {
        var root = Alive(Make("root"));
        var child = Alive(Make("child"), root);
        child.Transform.Position = new(1, 2, 3);
        var part = child.Get<Recorder>()!;
        part.On["Update"] = () => EngineObject.Destroy(child);
        part.On["Late"] = () => Assert.True(child.IsAlive() && Components.First<Recorder>() != null);
        game.Frame();
        EngineObject.Destroy(child);
        EngineObject.Destroy(null);

        Assert.Silent(game.Errors);
        Assert.Contains("child.Late", Recorder.Take());
        Assert.False(child.IsAlive() || part.IsAlive());
        Assert.Null(child.Alive());
        List<Recorder> all = [];
        Components.All(all, inactive: true);
        root.FindAll(all, inactive: true);
        Assert.Equal([root.Get<Recorder>()!, root.Get<Recorder>()!], all);
        Assert.Equal(0, root.Transform.ChildCount);

        Assert.Equal(("child", new(1, 2, 3)), (child.Name, child.Transform.Position));
        Action[] changes =
        [
            () => child.SetActive(false), () => child.Get<Recorder>(), () => child.Add<Recorder>(), () => child.Transform.Position = default,
            () => child.Transform.SetParent(null), () => part.Enabled = false, () => root.Transform.SetParent(child.Transform)
        ];
        Assert.All(changes, c => Assert.Contains("'child'", Assert.Throws<ObjectDestroyedException>(c).Message));
    }

    [UpdateOrder(-200)]
    sealed class Early : Recorder;

    [Fact]
    public void Updates_run_in_order_and_new_components_start_before_their_first_update()
    {
        var root = Alive(Make("root"));
        var late = Alive(Make("late")).Get<Recorder>()!;
        late.On["Update"] = () =>
        {
            late.On.Clear();
            Alive(Make("new"));
            root.SetActive(false);
            root.SetActive(true);
        };
        new SceneObject("early").Add<Early>();
        game.Frame();
        // Disabling and re-enabling has moved the root to the end.
        Assert.Equal(["early.Update", "root.Update", "late.Update", "new.Created", "new.Enabled", "root.Disabled", "root.Enabled", "new.Start",
            "early.Late", "late.Late", "new.Late", "root.Late"], Recorder.Take()[^12..]);
        game.Frame();
        Assert.Equal(["early.Update", "late.Update", "new.Update", "root.Update"], Recorder.Take()[..4]);
    }
}
