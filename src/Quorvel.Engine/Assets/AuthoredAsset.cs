namespace Quorvel.Engine;

/// <summary>A file that names classes, members and other assets. It is read again when all that it asked for is there.</summary>
abstract class AuthoredAsset : Asset
{
    private protected readonly AuthoredReader reader;

    private protected AuthoredAsset(AssetFile file) : base(file) => reader = new(this);

    internal override bool Step()
    {
        // All have at least an object to refer to.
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
        // A constructor of the game may throw anything.
        catch (Exception e) { Error = e; }
        return true;
    }

    /// <summary>False while there are gaps, so that what seems to be missing may be there next time.</summary>
    private protected abstract bool Read(AuthoredFile file);
    private protected virtual void OnRead() { }
}

/// <summary>A prototype, or the sleeping objects of one scene.</summary>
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
        // With figures missing too: so it is known early what else will be needed.
        builder.ReadMembers();
        if (!whole) builder = null;
        return whole;
    }

    internal override void Drop()
    {
        builder = null;
        base.Drop();
    }

    // A scene is read for one load, and its objects move into it.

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
        // Design data goes on without its asset, and after a reload everybody shall get it afresh.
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
