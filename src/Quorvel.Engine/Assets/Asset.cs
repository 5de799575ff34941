namespace Quorvel.Engine;

/// <summary>An asset in memory, or on its way there. Handles and the assets that refer to it count its uses.</summary>
abstract class Asset(AssetFile file)
{
    static int lastWalk;

    int walk;
    bool isComplete;

    internal AssetFile File { get; } = file;

    /// <summary>There as soon as others may refer to it; it may still wait for assets of its own.</summary>
    internal object? Object { get; private protected set; }

    /// <summary>Nothing of its own is missing.</summary>
    internal bool IsRead { get; private protected set; }
    internal Exception? Error { get; private protected set; }
    internal List<Asset> Needs { get; } = [];
    internal int Uses { get; set; }
    internal bool IsDropped { get; private set; }

    /// <summary>Goes on as far as possible; false where nothing could be done.</summary>
    internal abstract bool Step();

    /// <summary>It and all that it refers to are there, or one of them never will be.</summary>
    internal bool IsSettled(out Exception? error)
    {
        error = null;
        if (isComplete) return true;
        lastWalk++;
        bool settled = Walk(ref error) || error != null;
        isComplete = settled && error == null;
        return settled;
    }

    // Assets may refer to each other in a circle.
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

    /// <summary>As a member of that class wants it; null where it is nothing of the kind.</summary>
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

/// <summary>What others make: pictures are painted on other threads.</summary>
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

/// <summary>What one look at the file gives.</summary>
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
