namespace Quorvel.Engine;

/// <summary>Decides when which hook of a component runs. Every activation, reparenting, creation and destruction goes through here.</summary>
/// <remarks>
/// Flags change at once; then a pass brings the components in line with them: it creates all new ones first, then enables or disables each.
/// Hooks may change flags themselves, so passes nest, and every step checks the flags again. Only a change that a component makes to itself
/// (or to an ancestor) inside its own hook is deferred, until the pass that called the hook ends. Thus OnEnabled and OnDisabled of a
/// component alternate and never nest.
/// </remarks>
static class Lifecycle
{
    /// <summary>Rounds after which components that keep switching each other on and off are stopped.</summary>
    const int MostRounds = 100;

    static readonly UpdateList updates = new(Roster.Kind.Updated), lateUpdates = new(Roster.Kind.LateUpdated);
    static readonly List<Component> toStart = [];
    static readonly List<EngineObject> doomed = [];

    /// <summary>Components whose hooks are deferred to the end of a running pass.</summary>
    static readonly List<Component> owed = [];
    static readonly Stack<List<Component>> spareLists = [];

    [OnEngineStart]
    internal static void Reset()
    {
        updates.Clear();
        lateUpdates.Clear();
        toStart.Clear();
        doomed.Clear();
        owed.Clear();
        SceneObject.Tagged.Clear();
    }

    // ------------------------------------------------------------------ creation

    /// <summary>Adds a component to an object. If the object is alive, the component's hooks run at once.</summary>
    internal static Component Attach(SceneObject o, Component c, Container? services = null)
    {
        MainThread.Check();
        o.ThrowIfGone();
        if (c.Class.OnlyOne)
            foreach (var other in o.components)
                if (other.GetType() == c.GetType()) throw new InvalidOperationException($"'{o.Path}' already has a {c.GetType().Name}.");
        c.Owner = o;
        o.components.Add(c);
        if (o.IsPrototype) return c;

        int before = owed.Count;
        c.Class.Living.Add(c);
        if (c is IAfterAuthored authored) Cloner.Tell(authored);
        services?.InjectNew(c);
        Create(c);
        Switch(c);
        PayOwed(before);
        return c;
    }

    /// <summary>
    /// Moves a dormant tree into a scene (null: among the objects that survive scene changes). It can be found there, but stays inactive until
    /// <see cref="Awaken"/>, so that its services can be injected first.
    /// </summary>
    internal static void Place(SceneObject root, Scene? scene)
    {
        root.isHeld = true;
        MarkAlive(root);
        root.rootScene = scene;
        Scenes.RootsOf(root)!.Add(root.Transform);
    }

    /// <summary>The last step for a new tree: sets its parent and runs its hooks.</summary>
    internal static void Awaken(SceneObject root, Transform? parent, bool keepWorldPlacement)
    {
        parent?.Owner.ThrowIfGone();
        if (parent != null) root.Transform.Link(parent, keepWorldPlacement);
        root.isHeld = false;
        Refresh(root);
    }

    static void MarkAlive(SceneObject o)
    {
        o.IsPrototype = false;
        if (o.Tag.Length > 0) SceneObject.Tagged.Add(o);
        foreach (var c in o.components) c.Class.Living.Add(c);
        foreach (var child in o.Transform.Children) MarkAlive(child.Owner);
    }

    // ------------------------------------------------------------------ activation

    internal static void SetEnabled(Component c, bool on)
    {
        MainThread.Check();
        c.ThrowIfDestroyed();
        if (c.enabled == on) return;
        c.enabled = on;
        int before = owed.Count;
        Switch(c);
        PayOwed(before);
    }

    internal static void SetActive(SceneObject o, bool on)
    {
        MainThread.Check();
        o.ThrowIfDestroyed();
        if (o.activeSelf == on) return;
        o.activeSelf = on;
        Refresh(o);
    }

    internal static void SetParent(Transform t, Transform? to, bool keepWorldPlacement)
    {
        MainThread.Check();
        t.Owner.ThrowIfGone();
        to?.Owner.ThrowIfGone();
        t.Link(to, keepWorldPlacement);
        Refresh(t.Owner);
    }

    /// <summary>Updates the activity of a tree after a flag of its root or of an ancestor has changed.</summary>
    static void Refresh(SceneObject o)
    {
        bool active = o.activeSelf && !o.isHeld && (o.Transform.Parent?.Owner.ActiveInHierarchy ?? true);
        if (o.ActiveInHierarchy == active || o.IsPrototype || o.IsGoing) return;

        var pass = RentList();
        if (Mark(o, active, pass)) owed.AddRange(pass);
        else Run(pass);
        if (!active)
            foreach (var c in pass) Routines.StopAll(c);
        ReturnList(pass);
    }

    /// <summary>Sets the flags of the whole tree and collects its components, depth first. Returns whether one of them is in a hook right now.</summary>
    static bool Mark(SceneObject o, bool active, List<Component> pass)
    {
        bool inHook = false;
        o.ActiveInHierarchy = active;
        o.Activity++;
        foreach (var c in o.components)
        {
            pass.Add(c);
            inHook |= c.isInHook;
        }
        foreach (var child in o.Transform.Children)
            if (child.Owner is { activeSelf: true, IsGoing: false } && child.Owner.ActiveInHierarchy != active) inHook |= Mark(child.Owner, active, pass);
        return inHook;
    }

    static void Run(List<Component> pass)
    {
        int before = owed.Count;
        foreach (var c in pass) Create(c);
        foreach (var c in pass) Switch(c);
        PayOwed(before);
    }

    static void Create(Component c)
    {
        if (c.IsCreated || c.IsDestroyed || !c.Owner.ActiveInHierarchy) return;
        c.IsCreated = true;
        if (c.Class.Has(Hooks.Created)) Guard(c, static c => c.OnCreated());
    }

    static void Switch(Component c)
    {
        bool on = c.IsActiveAndEnabled && c.IsCreated;
        if (c.isEnabledNow == on) return;
        if (c.isInHook)
        {
            owed.Add(c);
            return;
        }
        c.isEnabledNow = on;
        if (on)
        {
            if (!c.isStarted) toStart.Add(c);
            if (c.Class.Has(Hooks.Update)) updates.Add(c);
            if (c.Class.Has(Hooks.LateUpdate)) lateUpdates.Add(c);
            if (c.Class.Has(Hooks.Enabled)) Guard(c, static c => c.OnEnabled());
        }
        else
        {
            if (c.Class.Has(Hooks.Update)) updates.Remove(c);
            if (c.Class.Has(Hooks.LateUpdate)) lateUpdates.Remove(c);
            if (c.Class.Has(Hooks.Disabled)) Guard(c, static c => c.OnDisabled());
        }
    }

    /// <summary>Runs the hooks that were deferred during a pass. Components still in a hook of their own are left to an outer pass.</summary>
    static void PayOwed(int from)
    {
        if (owed.Count == from) return;
        var pass = RentList();
        for (int round = 0; ; round++)
        {
            pass.Clear();
            int kept = from;
            for (int i = from; i < owed.Count; i++)
                if (owed[i].isInHook) owed[kept++] = owed[i];
                else pass.Add(owed[i]);
            owed.RemoveRange(kept, owed.Count - kept);
            if (pass.Count == 0) break;
            if (round == MostRounds)
            {
                Diagnostics.Error($"{pass[0].Owner.Path}: {pass[0].GetType().Name} keeps activating and deactivating itself.", pass[0]);
                break;
            }
            foreach (var c in pass) Create(c);
            foreach (var c in pass) Switch(c);
        }
        ReturnList(pass);
    }

    // ------------------------------------------------------------------ destruction

    internal static void DestroyLater(EngineObject? o)
    {
        if (o is not { IsDestroyed: false }) return;
        MainThread.Check();
        KeepPlace(o);
        doomed.Add(o);
    }

    internal static void DestroyDoomed()
    {
        // Indexed loop: the last hooks may destroy further objects.
        for (int i = 0; i < doomed.Count; i++) DestroyNow(doomed[i]);
        doomed.Clear();
    }

    internal static void DestroyNow(EngineObject? o)
    {
        if (o is not { IsDestroyed: false }) return;
        MainThread.Check();
        KeepPlace(o);
        if (o is SceneObject tree) DestroyTree(tree);
        else if (o is Component c) DestroyComponent(c);
        else Remove(o);
    }

    static void KeepPlace(EngineObject o)
    {
        if (o is Transform t) throw new InvalidOperationException($"The transform of '{t.Owner.Path}' cannot be removed; destroy the object instead.");
    }

    static void DestroyComponent(Component c)
    {
        if (c.Owner.IsGoing) return;
        if (c.isInHook)
        {
            doomed.Add(c);
            return;
        }
        int before = owed.Count;
        c.enabled = false;
        Switch(c);
        Guard(c, End);
        c.Owner.components.Remove(c);
        Remove(c);
        PayOwed(before);
    }

    static void DestroyTree(SceneObject o)
    {
        if (o.IsGoing) return;
        var all = RentList();
        if (CollectAll(o, all))
        {
            doomed.Add(o);
            ReturnList(all);
            return;
        }
        int before = owed.Count;
        foreach (var c in all)
            if (c is Transform) (c.Owner.IsGoing, c.Owner.ActiveInHierarchy) = (true, false);
        foreach (var c in all) Switch(c);
        foreach (var c in all) Guard(c, End);
        o.Transform.Unlink();
        foreach (var c in all)
        {
            Remove(c);
            if (c is Transform) Remove(c.Owner);
        }
        ReturnList(all);
        PayOwed(before);
    }

    /// <summary>Runs as a hook, because a routine may destroy a parent of its object when it is stopped.</summary>
    static void End(Component c)
    {
        Routines.StopAll(c);
        if (c.Class.Has(Hooks.Destroyed) && !c.Owner.IsPrototype) c.OnDestroyed();
    }

    static bool CollectAll(SceneObject o, List<Component> all)
    {
        bool inHook = false;
        foreach (var c in o.components)
        {
            all.Add(c);
            inHook |= c.isInHook;
        }
        foreach (var child in o.Transform.Children) inHook |= CollectAll(child.Owner, all);
        return inHook;
    }

    static void Remove(EngineObject o)
    {
        o.OnDestruction();
        o.IsDestroyed = true;
    }

    // ------------------------------------------------------------------ every frame

    /// <summary>Starts all newly enabled components, including those enabled in an OnStart of this pass.</summary>
    internal static void StartPass()
    {
        for (int i = 0; i < toStart.Count; i++)
        {
            var c = toStart[i];
            if (c.isStarted || !c.isEnabledNow) continue;
            c.isStarted = true;
            if (!c.Class.Has(Hooks.Start)) continue;
            try { c.OnStart(); }
            catch (Exception e) { Diagnostics.Exception(e, c); }
        }
        toStart.Clear();
    }

    /// <summary>Reports an application event to the components of all active objects.</summary>
    internal static void TellAll(Hooks hook, bool value)
    {
        List<Component> all = [];
        foreach (var kind in ComponentClass.OfKind(typeof(Component)))
            if (kind.Has(hook))
                foreach (var c in kind.Living.Items)
                    if (c is { IsCreated: true, Owner.ActiveInHierarchy: true }) all.Add(c);
        foreach (var c in all)
            try
            {
                if (c.IsDestroyed) continue;
                if (hook == Hooks.AppFocus) c.OnAppFocus(value);
                else if (hook == Hooks.AppPause) c.OnAppPause(value);
                else c.OnAppQuit();
            }
            catch (Exception e) { Diagnostics.Exception(e, c); }
    }

    internal static void Update(float dt) => updates.Run(dt);
    internal static void LateUpdate(float dt) => lateUpdates.Run(dt);

    // ------------------------------------------------------------------

    /// <summary>Runs a hook and logs its exceptions, so that the hooks after it run too.</summary>
    static void Guard(Component c, Action<Component> hook)
    {
        c.isInHook = true;
        try { hook(c); }
        catch (Exception e) { Diagnostics.Exception(e, c); }
        finally { c.isInHook = false; }
    }

    static List<Component> RentList() => spareLists.TryPop(out var list) ? list : new(32);

    static void ReturnList(List<Component> list)
    {
        list.Clear();
        spareLists.Push(list);
    }
}
