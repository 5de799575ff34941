namespace Quorvel.Engine;

/// <param name="PrimaryAddress">The address with folders and extension.</param>
public sealed record AssetLocation(string PrimaryAddress);

/// <summary>A scene that was loaded as an asset.</summary>
public sealed record SceneInstance(Scene Scene);

/// <summary>
/// Loads assets by key and counts their uses. Assets in memory are available immediately, all others in the next frame at the
/// earliest. Failures are only reported by the handle.
/// </summary>
public static class AssetSystem
{
    static readonly List<(AssetOperation Operation, Type Type)> loads = [];
    static readonly Dictionary<SceneObject, AssetHandle> instances = [];

    /// <summary>Sheets with pictures used in texts, which stay loaded.</summary>
    static readonly Dictionary<string, Asset?> inText = [];

    /// <summary>Must be called once per process before anything else is loaded. Loads the pictures used in texts.</summary>
    public static AsyncOp Initialize()
    {
        MainThread.Check();
        var icons = AssetIndex.Current.FindSheet(ProjectSettings.Current.InlineSheet);
        return icons == null ? Done() : Load(icons.Address, typeof(SpriteSheet));
    }

    /// <param name="sheet">Empty for the sheet of inline icons.</param>
    internal static Sprite? FindPicture(string sheet, string name)
    {
        if (sheet.Length == 0) sheet = ProjectSettings.Current.InlineSheet;
        if (!inText.TryGetValue(sheet, out var asset))
        {
            inText[sheet] = asset = AssetIndex.Current.FindSheet(sheet) is { } file ? AssetStore.Take(file) : null;
            // A text is shown even if its pictures are damaged.
            try { if (asset != null) AssetStore.Finish(asset); }
            catch (Exception e) { Diagnostics.Exception(e); }
        }
        return ((SpriteSheet?)asset?.Object)?.Find(name);
    }

    /// <param name="key">An address, a name, or an <see cref="AssetRef"/>.</param>
    public static AssetHandle<T> Load<T>(object key) where T : class => new AssetHandle(Load(key, typeof(T))).As<T>();

    static AssetOperation Load(object key, Type type)
    {
        MainThread.Check();
        if (key is not (string or AssetRef)) throw new ArgumentException($"'{key}' is not an asset key.", nameof(key));
        string address = key.ToString()!;
        if (AssetIndex.Current.Find(address) is not { Kind: not AssetKind.Scene } file)
        {
            var failed = new AssetOperation();
            failed.Finish(new FileNotFoundException($"There is no asset '{address}'."));
            return failed;
        }
        var operation = new AssetOperation { Asset = AssetStore.Take(file, asTexture: type == typeof(Texture)) };
        if (operation.Asset.IsSettled(out var error)) Finish(operation, type, error);
        else loads.Add((operation, type));
        return operation;
    }

    static void Finish(AssetOperation operation, Type type, Exception? error)
    {
        var asset = operation.Asset!;
        if (error == null) operation.Result = asset.As(type);
        if (operation.Result == null) error ??= new InvalidCastException($"{asset.File} cannot be loaded as {type.Name}.");
        if (error != null) AssetStore.Give(asset);
        operation.Finish(error);
    }

    /// <summary>Finds all assets of a label that can be loaded as a <paramref name="type"/>, sorted by address.</summary>
    public static AssetHandle<IReadOnlyList<AssetLocation>> Locate(string label, Type type)
    {
        MainThread.Check();
        var files = AssetIndex.Current.FindLabelled(label).Where(f => f.Fits(type));
        var operation = new AssetOperation { Result = files.Select(f => new AssetLocation(f.ToString())).ToArray() };
        operation.Finish();
        return new AssetHandle(operation).As<IReadOnlyList<AssetLocation>>();
    }

    public static AssetHandle<SceneInstance> LoadScene(string key, SceneLoadMode mode, bool activate = true, int priority = 100)
    {
        if (!activate) throw new NotSupportedException("Scenes cannot be loaded without activating them.");
        var operation = new AssetOperation();
        Scenes.Load(key, mode, priority).Completed += load =>
        {
            if (load.Error == null) operation.Result = new SceneInstance(((SceneLoad)load).Scene!);
            operation.Finish(load.Error);
        };
        return new AssetHandle(operation).As<SceneInstance>();
    }

    public static AsyncOp UnloadScene(AssetHandle<SceneInstance> handle, bool release = true)
    {
        var scene = handle.Result?.Scene;
        if (release) Release(handle);
        return scene != null ? Scenes.Unload(scene) : Done();
    }

    /// <summary>Creates a copy at the root of the active scene or below a parent. No services are injected into it.</summary>
    /// <param name="track">Whether the copy keeps its prototype in memory until it is destroyed.</param>
    public static AssetHandle<SceneObject> Instantiate(object key, Transform? parent, bool inWorldSpace = false, bool track = true)
    {
        var operation = new AssetOperation();
        var handle = new AssetHandle(operation);
        Load<SceneObject>(key).Completed += prototype =>
        {
            if (prototype.Result is { } source)
            {
                var copy = source.Clone(parent.Alive(), inWorldSpace);
                operation.Result = copy;
                if (track)
                {
                    instances[copy] = prototype;
                    copy.GiveBack = () => ReleaseInstance(copy);
                }
                else Release(prototype);
            }
            operation.Finish(prototype.Error);
        };
        return handle.As<SceneObject>();
    }

    /// <summary>Removes one use. An asset without any is unloaded, together with those that only it needed.</summary>
    /// <returns>False if the handle is no longer valid.</returns>
    public static bool Release(AssetHandle handle)
    {
        MainThread.Check();
        if (!handle.IsValid) return false;
        var operation = handle.Operation!;
        operation.IsReleased = true;
        if (operation is { Asset: { } asset, Error: null })
        {
            AssetStore.Give(asset);
            // Released while still loading: reports a cancellation to anything that waits for the load.
            if (loads.RemoveAll(l => l.Operation == operation) > 0) operation.Finish(new OperationCanceledException());
        }
        return true;
    }

    /// <summary>Destroys a copy made by <see cref="Instantiate"/>, or removes one use of a prototype.</summary>
    public static bool ReleaseInstance(SceneObject instanceOrPrototype)
    {
        MainThread.Check();
        if (instances.Remove(instanceOrPrototype, out var handle))
        {
            EngineObject.Destroy(instanceOrPrototype);
            return Release(handle);
        }
        if (AssetStore.Find(instanceOrPrototype) is not { } asset) return false;
        AssetStore.Give(asset);
        return true;
    }

    /// <summary>Unloads assets that are only used by each other.</summary>
    public static AsyncOp UnloadUnreferenced()
    {
        AssetStore.DropUnreferenced();
        return Done();
    }

    /// <summary>
    /// Forces a garbage collection. Loading leaves as much garbage as the game has live data, and without further allocations it
    /// would never be collected. Takes about 30 ms, so call it when nobody is playing.
    /// </summary>
    public static void ClearWaste()
    {
        // Without a window, many games share one process.
        if (GameLoop.Host.Gpu != null) GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
    }

    static AsyncOp Done()
    {
        var op = new AsyncOp();
        op.Finish();
        return op;
    }

    internal static void Pump()
    {
        AssetStore.Pump();
        // Callbacks may start another load, which then finishes in a later frame.
        for (int i = 0; i < loads.Count; i++)
        {
            var (operation, type) = loads[i];
            if (operation.AskedIn == Time.Frame || !operation.Asset!.IsSettled(out var error)) continue;
            loads.RemoveAt(i--);
            Finish(operation, type, error);
        }
    }

    [OnEngineStart]
    internal static void Reset()
    {
        loads.Clear();
        instances.Clear();
        inText.Clear();
    }
}
