namespace Quorvel.Engine;

/// <summary>An asset that is loaded, or being loaded. Counts its uses by handles and by other assets.</summary>
abstract class Asset(AssetFile file)
{
    static int lastWalk;

    int walk;
    bool isComplete;

    internal AssetFile File { get; } = file;

    /// <summary>Set as soon as other assets may refer to it, which may be before all assets that it needs are loaded.</summary>
    internal object? Object { get; private protected set; }

    /// <summary>Whether the asset itself has been read, regardless of the assets that it needs.</summary>
    internal bool IsRead { get; private protected set; }
    internal Exception? Error { get; private protected set; }
    internal List<Asset> Needs { get; } = [];
    internal int Uses { get; set; }
    internal bool IsDropped { get; private set; }

    /// <summary>Continues as far as possible. Returns false if nothing could be done.</summary>
    internal abstract bool Step();

    /// <summary>Whether the asset and everything that it refers to are loaded, or one of them has failed.</summary>
    internal bool IsSettled(out Exception? error)
    {
        error = null;
        if (isComplete) return true;
        lastWalk++;
        bool settled = Walk(ref error) || error != null;
        isComplete = settled && error == null;
        return settled;
    }

    // Assets may refer to each other in a cycle, so each walk visits them only once.
    bool Walk(ref Exception? error)
    {
        if (isComplete || walk == lastWalk) return true;
        walk = lastWalk;
        error ??= Error;
        if (error != null || !IsRead) return false;
        foreach (var need in Needs)
            if (!need.Walk(ref error)) return false;
        return true;
    }

    /// <summary>The asset as an object of this type, or null if it can't be one.</summary>
    internal object? As(Type type) =>
        type.IsInstanceOfType(Object) ? Object
        : Object is SceneObject prototype ? prototype.components.Find(type.IsInstanceOfType)
        : File.Kind == AssetKind.Picture && type == typeof(Sprite) ? ((SpriteSheet)Object!).Sprites[0]
        : null;

    internal virtual void Drop()
    {
        IsDropped = true;
        EngineObject.DestroyNow(Object as EngineObject);
        if (Object is AudioClip clip) AudioSystem.Unload(clip);
        foreach (var need in Needs) AssetStore.Give(need);
        Needs.Clear();
    }
}

/// <summary>An asset that a task creates: pictures are drawn on other threads.</summary>
sealed class PaintedAsset<T>(AssetFile file, Task<T> work) : Asset(file) where T : EngineObject
{
    internal override bool Step()
    {
        if (!work.IsCompleted) return false;
        if (work.Exception is { InnerException: var e }) Error = e is FormatException ? new AuthoringException([e.Message]) : e;
        else Object = work.Result;
        IsRead = true;
        return true;
    }

    internal override void Drop()
    {
        if (!IsRead) DestroyWhenDone().Forget();
        base.Drop();
    }

    async Task DestroyWhenDone() => EngineObject.DestroyNow(await work);
}

/// <summary>An asset that is read in a single step.</summary>
sealed class PlainAsset(AssetFile file, Func<AssetFile, object> read) : Asset(file)
{
    internal override bool Step()
    {
        try { Object = read(File); }
        catch (Exception e) { Error = e; }
        IsRead = true;
        return true;
    }
}
