namespace Quorvel.Engine;

/// <summary>The loaded scenes, in load order, and the objects that survive scene changes.</summary>
public static class Scenes
{
    // The first objects need a scene too. The first one loaded in Single mode replaces it.
    static readonly List<Scene> loaded = [new("Start", "")];
    static readonly List<Transform> kept = [];
    static readonly List<SceneLoad> loads = [];
    static readonly List<(Scene Scene, AsyncOp Op)> unloads = [];

    public static IReadOnlyList<Scene> Loaded => loaded;

    /// <summary>The roots that survive scene changes.</summary>
    internal static IReadOnlyList<Transform> Kept => kept;

    /// <summary>The scene in which new objects appear.</summary>
    public static Scene Active { get; private set; } = loaded[0];

    public static event Action<Scene, SceneLoadMode>? SceneLoaded;
    public static event Action<Scene>? SceneUnloaded;

    internal static ISceneSource Source { get; set; } = new AssetScenes();

    public static Scene? Find(string name) => loaded.Find(s => s.Name == name);
    public static bool IsLoaded(string name) => Find(name) != null;

    /// <summary>Whether any scene is being loaded, which can't be cancelled.</summary>
    public static bool IsLoading => loads.Count > 0;

    public static Scene Create(string name)
    {
        MainThread.Check();
        var scene = new Scene(name, "");
        loaded.Add(scene);
        return scene;
    }

    public static void SetActive(Scene scene)
    {
        MainThread.Check();
        if (!loaded.Contains(scene)) throw new InvalidOperationException($"The scene '{scene.Name}' is not loaded.");
        Active = scene;
    }

    public static void Move(SceneObject root, Scene to) => MoveRoot(root, to);

    internal static void KeepAcross(SceneObject root) => MoveRoot(root, null);

    static void MoveRoot(SceneObject root, Scene? to)
    {
        MainThread.Check();
        root.ThrowIfGone();
        if (root.Transform.Parent != null) throw new InvalidOperationException($"'{root.Path}' cannot be moved to another scene, because it is not a root object.");
        root.GiveBack ??= root.rootScene?.File?.Lend(root);
        RootsOf(root)!.Remove(root.Transform);
        root.rootScene = to;
        RootsOf(root)!.Add(root.Transform);
    }

    /// <summary>The list of roots that contains an object without a parent; null for prototypes.</summary>
    internal static List<Transform>? RootsOf(SceneObject o) => o.IsPrototype ? null : o.rootScene?.roots ?? kept;

    // ------------------------------------------------------------------ finding objects

    /// <summary>The first active object with that name or path: "Name", "Name/Child", or "/Root/Child" to start from a root.</summary>
    public static SceneObject? FindActive(string path)
    {
        MainThread.Check();
        bool fromRoot = path.StartsWith('/');
        var parts = path.AsSpan(fromRoot ? 1 : 0);
        foreach (var scene in loaded)
            if (FindActive(scene.roots, parts, fromRoot) is { } found) return found;
        return FindActive(kept, parts, fromRoot);
    }

    static SceneObject? FindActive(List<Transform> among, ReadOnlySpan<char> path, bool here)
    {
        int end = path.IndexOf('/');
        var name = end < 0 ? path : path[..end];
        foreach (var t in among)
        {
            if (!t.Owner.ActiveInHierarchy) continue;
            if (name.SequenceEqual(t.Owner.Name))
            {
                if (end < 0) return t.Owner;
                if (FindActive(t.children, path[(end + 1)..], here: true) is { } found) return found;
            }
            if (!here && FindActive(t.children, path, here: false) is { } below) return below;
        }
        return null;
    }

    /// <summary>The first active object with that tag.</summary>
    public static SceneObject? FindByTag(string tag)
    {
        MainThread.Check();
        foreach (var o in SceneObject.Tagged)
            if (o.ActiveInHierarchy && o.Tag == tag) return o;
        return null;
    }

    // ------------------------------------------------------------------ loading and unloading

    /// <summary>Takes at least one frame. If several scenes become ready together, those with a higher priority are loaded first.</summary>
    public static SceneLoad Load(string key, SceneLoadMode mode, int priority = 100)
    {
        MainThread.Check();
        var load = new SceneLoad(key, mode, priority);
        int at = loads.Count;
        while (at > 0 && loads[at - 1].Priority < priority) at--;
        loads.Insert(at, load);
        return load;
    }

    /// <summary>Unloads a scene at the beginning of the next frame. The last scene can't be unloaded, as the game couldn't continue without one.</summary>
    public static AsyncOp Unload(Scene scene)
    {
        MainThread.Check();
        var op = new AsyncOp();
        if (IsLast(scene)) op.Finish();
        else unloads.Add((scene, op));
        return op;
    }

    static bool IsLast(Scene scene)
    {
        if (loaded is not [var last] || last != scene) return false;
        Diagnostics.Warning($"The scene '{scene.Name}' was not unloaded, because it is the last one.");
        return true;
    }

    internal static void Pump()
    {
        for (int i = 0; i < unloads.Count; i++)
        {
            var (scene, op) = unloads[i];
            if (loaded.Contains(scene) && !IsLast(scene)) Remove(scene);
            op.Finish();
        }
        unloads.Clear();

        for (int i = 0; i < loads.Count; i++)
        {
            var load = loads[i];
            List<SceneObject> objects;
            try
            {
                load.File ??= Source.Open(load.Key);
                if (load.AskedIn == Time.Frame || !load.File.IsReady) continue;
                objects = load.File.Build();
            }
            catch (Exception e)
            {
                loads.RemoveAt(i--);
                load.File?.Close();
                load.Finish(e);
                continue;
            }
            loads.RemoveAt(i--);
            Bring(load, objects);
        }
    }

    static void Bring(SceneLoad load, List<SceneObject> objects)
    {
        var scene = load.Scene = new Scene(load.File!.Name, load.Key) { File = load.File };
        if (load.Mode == SceneLoadMode.Single)
        {
            // Objects that the others create in their last hooks belong to the new scene.
            Active = scene;
            while (loaded.Count > 0) Remove(loaded[^1]);
        }
        loaded.Add(scene);
        foreach (var o in objects) Lifecycle.Place(o, scene);
        try { scene.Container = Containers.Start(scene); }
        catch (Exception e) { Diagnostics.Exception(e); }
        foreach (var o in objects) Lifecycle.Awaken(o, null, false);
        scene.Container?.Initialize();
        SceneLoaded.CallEach(l => l(scene, load.Mode));
        load.Finish();
    }

    static void Remove(Scene scene)
    {
        loaded.Remove(scene);
        if (Active == scene && loaded.Count > 0) Active = loaded[0];
        scene.Container?.DisposeServices();
        DestroyAll(scene.roots);
        if (scene.Container != null) Containers.Close(scene.Container);
        scene.File?.Close();
        SceneUnloaded.CallEach(scene);
    }

    static void DestroyAll(List<Transform> roots)
    {
        // The last hooks may create new objects, but not forever.
        for (int round = 0; round < 10 && roots.Count > 0; round++)
            foreach (var t in roots.ToArray()) EngineObject.DestroyNow(t.Owner);
    }

    /// <summary>Used on shutdown: first disposes all services, newest scene first, then destroys the objects.</summary>
    internal static void RemoveAll()
    {
        for (int i = loaded.Count - 1; i >= 0; i--) loaded[i].Container?.DisposeServices();
        Containers.Project?.DisposeServices();
        for (int i = loaded.Count - 1; i >= 0; i--) DestroyAll(loaded[i].roots);
        DestroyAll(kept);
        Containers.CloseAll();
    }

    [OnEngineStart]
    internal static void Reset()
    {
        loaded.Clear();
        kept.Clear();
        loads.Clear();
        unloads.Clear();
        SceneLoaded = null;
        SceneUnloaded = null;
        loaded.Add(Active = new("Start", ""));
        Source = new AssetScenes();
    }
}
