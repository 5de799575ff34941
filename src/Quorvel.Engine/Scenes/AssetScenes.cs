namespace Quorvel.Engine;

/// <summary>Loads scenes and templates from files.</summary>
sealed class AssetScenes : ISceneSource
{
    public ISceneFile Open(string key)
    {
        if (AssetIndex.Current.Find(key) is not { Kind: AssetKind.Scene } file)
            throw new FileNotFoundException($"There is no scene '{key}'.");
        var scene = AssetStore.Read(new TreeAsset(file));
        // Assets have already been processed in this frame. Doing it again lets a small scene load without waiting for the next one.
        AssetStore.Pump();
        return scene;
    }

    public SceneObject Copy(string template)
    {
        if (AssetIndex.Current.Find(template) is not { Kind: AssetKind.Template } file)
            throw new FileNotFoundException($"There is no template '{template}'.");
        // Never released: the copies live as long as the process, so their prototype has to as well.
        var asset = AssetStore.Take(file);
        AssetStore.Finish(asset);
        return Cloner.Copy((SceneObject)asset.Object!);
    }
}
