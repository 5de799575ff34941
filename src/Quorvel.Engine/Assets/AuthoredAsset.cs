namespace Quorvel.Engine;

/// <summary>A file that names classes, members and other assets. It is read again once the requested assets are loaded.</summary>
abstract class AuthoredAsset : Asset
{
    private protected readonly AuthoredReader reader;

    private protected AuthoredAsset(AssetFile file) : base(file) => reader = new(this);

    internal override bool Step()
    {
        // Waits until every requested asset has at least an object to refer to, or has failed.
        if (Needs.Exists(static n => n.Object == null && n.Error == null)) return false;
        try
        {
            reader.Begin();
            bool whole = Read(AuthoredFile.Read(File.Path));
            reader.End();
            if (whole) reader.ThrowFaults();
            if (reader.IsWaiting) return true;
            OnRead();
            IsRead = true;
        }
        // Constructors of the game's classes may throw anything.
        catch (Exception e) { Error = e; }
        return true;
    }

    /// <summary>Returns false while parts are missing. Faults are ignored then, since the next reading may resolve them.</summary>
    private protected abstract bool Read(AuthoredFile file);
    private protected virtual void OnRead() { }
}

/// <summary>A prototype, or the dormant objects of a scene.</summary>
sealed class TreeAsset(AssetFile file) : AuthoredAsset(file), ISceneFile
{
    TemplateBuilder? builder;
    List<SceneObject> roots = [];

    private protected override bool Read(AuthoredFile file)
    {
        if (builder == null)
        {
            builder = new(reader, file, File.MadeFor);
            roots = builder.BuildTree();
        }
        bool whole = Object != null || !reader.IsWaiting;
        if (whole) Object ??= roots.FirstOrDefault();
        // Even while figures are missing, so that all other requested assets start loading early.
        builder.ReadMembers();
        if (!whole) builder = null;
        return whole;
    }

    internal override void Drop()
    {
        builder = null;
        base.Drop();
    }

    // A scene file is read for a single load, and its objects move into the scene.

    string ISceneFile.Name => File.Name;
    bool ISceneFile.IsReady => IsSettled(out _);

    List<SceneObject> ISceneFile.Build()
    {
        if (IsSettled(out var error) && error != null) throw error;
        reader.TellRecords();
        foreach (var o in roots) Cloner.Tell(o);
        Object = null;
        return roots;
    }

    Action? ISceneFile.Lend(SceneObject root)
    {
        if (!roots.Contains(root)) return null;
        // Excludes design data: it works without its asset, and must be read again after a reload.
        Asset[] lent = [.. Needs.Where(static n => n.Object is EngineObject)];
        foreach (var asset in lent) asset.Uses++;
        return () => Array.ForEach(lent, AssetStore.Give);
    }

    void ISceneFile.Close() => AssetStore.Give(this);
}

sealed class ConfigFile(AssetFile file) : AuthoredAsset(file)
{
    private protected override bool Read(AuthoredFile file)
    {
        var at = new Place(new(file), file.Root.Line);
        if (Object == null)
        {
            if (AuthoredTypes.Find(File.Class, typeof(ConfigAsset), out string fault) is not { } type)
            {
                reader.Fault(at, fault);
                return true;
            }
            var made = (ConfigAsset)Activator.CreateInstance(type, nonPublic: true)!;
            made.Name = File.Name;
            Object = made;
        }
        reader.Fill(Object, file.Root, at);
        return true;
    }

    private protected override void OnRead() => reader.TellRecords();
}
