namespace Quorvel.Engine;

/// <summary>Decides when which hook of a component runs; every change of activity, parent or life goes through here.</summary>
static class Lifecycle
{
    static readonly List<Component> toStart = [];
    static readonly List<Component> updated = [];
    static readonly List<EngineObject> doomed = [];

    internal static void ObjectMade(SceneObject o) { o.ActiveInHierarchy = true; Scenes.Enlist(o); }

    internal static Component AddComponent(SceneObject o, Component c)
    {
        c.Owner = o;
        o.components.Add(c);
        if (!o.IsPrototype && o.ActiveInHierarchy) Awaken(c);
        return c;
    }

    static void Awaken(Component c)
    {
        if (!c.IsCreated) { c.IsCreated = true; Guard(c, static c => c.OnCreated()); }
        if (!c.IsActiveAndEnabled || c.isEnabledNow) return;
        c.isEnabledNow = true;
        if (!c.isStarted) toStart.Add(c);
        updated.Add(c);
        Guard(c, static c => c.OnEnabled());
    }

    static void Sleep(Component c)
    {
        if (!c.isEnabledNow) return;
        c.isEnabledNow = false;
        updated.Remove(c);
        Guard(c, static c => c.OnDisabled());
    }

    internal static void SetEnabled(Component c, bool on)
    {
        c.enabled = on;
        if (on && c.Owner.ActiveInHierarchy) Awaken(c);
        else if (!on) Sleep(c);
    }

    internal static void SetActive(SceneObject o, bool on) { o.activeSelf = on; Refresh(o, on && (o.Transform.Parent?.Owner.ActiveInHierarchy ?? true)); }

    static void Refresh(SceneObject o, bool active)
    {
        if (o.ActiveInHierarchy == active || o.IsPrototype) return;
        o.ActiveInHierarchy = active;
        for (int i = 0; i < o.components.Count; i++)
            if (active) Awaken(o.components[i]);
            else Sleep(o.components[i]);
        foreach (var c in o.Transform.Children) Refresh(c.Owner, active && c.Owner.activeSelf);
    }

    internal static void SetParent(Transform t, Transform? to, bool keep)
    {
        t.Link(to, keep);
        Refresh(t.Owner, t.Owner.activeSelf && (to?.Owner.ActiveInHierarchy ?? true));
    }

    internal static void DestroyLater(EngineObject? o) { if (o is { IsDestroyed: false }) doomed.Add(o); }

    internal static void DestroyNow(EngineObject? o)
    {
        if (o is not { IsDestroyed: false }) return;
        if (o is SceneObject s)
        {
            for (int i = s.Transform.ChildCount - 1; i >= 0; i--) DestroyNow(s.Transform.GetChild(i).Owner);
            foreach (var c in s.components.ToArray()) DestroyNow(c);
            s.Transform.Link(null, false);
            Scenes.RootsOf(s)?.Remove(s.Transform);
        }
        if (o is Component k) { Sleep(k); Guard(k, static k => k.OnDestroyed()); }
        o.OnDestruction();
        o.IsDestroyed = true;
    }

    internal static void StartPass()
    {
        for (int i = 0; i < toStart.Count; i++)
            if (toStart[i] is { isStarted: false, IsActiveAndEnabled: true } c) { c.isStarted = true; Guard(c, static c => c.OnStart()); }
        toStart.Clear();
    }

    internal static void Update(float dt) { foreach (var c in updated.ToArray()) if (c.isEnabledNow) c.OnUpdate(dt); }
    internal static void LateUpdate(float dt) { foreach (var c in updated.ToArray()) if (c.isEnabledNow) c.OnLateUpdate(dt); }
    internal static void DestroyDoomed() { for (int i = 0; i < doomed.Count; i++) DestroyNow(doomed[i]); doomed.Clear(); }

    static void Guard(Component c, Action<Component> hook)
    {
        try { hook(c); }
        catch (Exception e) { Diagnostics.Exception(e, c); }
    }
}

static class Finder
{
    internal static T? Find<T>(SceneObject o, Search where, bool inactive) where T : class
    {
        if ((inactive || o.ActiveInHierarchy) && o.Get<T>() is { } found) return found;
        if (where == Search.Parents) return o.Transform.Parent is { } p ? Find<T>(p.Owner, where, inactive) : null;
        if (where == Search.Children)
            foreach (var c in o.Transform.Children)
                if (Find<T>(c.Owner, where, inactive) is { } below) return below;
        return null;
    }

    internal static void FindAll<T>(SceneObject o, List<T> into, Search where, bool inactive) where T : class
    {
        if (inactive || o.ActiveInHierarchy)
            foreach (var c in o.components)
                if (c is T t && !c.IsDestroyed) into.Add(t);
        if (where == Search.Parents && o.Transform.Parent is { } p) FindAll(p.Owner, into, where, inactive);
        if (where == Search.Children)
            foreach (var c in o.Transform.Children) FindAll(c.Owner, into, where, inactive);
    }
}

static class Cloner
{
    /// <summary>Copies names, flags, placement and authored members; references inside the tree point to the copies.</summary>
    internal static SceneObject Clone(SceneObject source, Transform? parent, bool keepWorldPlacement) =>
        throw new NotSupportedException("Copies come with the templates.");
}
