namespace Quorvel.Engine;

/// <summary>Scenes and templates from files.</summary>
sealed class AssetScenes : ISceneSource
{
    public ISceneFile Open(string key)
    {
        if (AssetIndex.Current.Find(key) is not { Kind: AssetKind.Scene } file)
            throw new FileNotFoundException($"There is no scene '{key}'.");
        var scene = AssetStore.Read(new TreeAsset(file));
        // This frame's turn of the assets is over: a small scene need not wait for the next.
        AssetStore.Pump();
        return scene;
    }

    public SceneObject Copy(string template)
    {
        if (AssetIndex.Current.Find(template) is not { Kind: AssetKind.Template } file)
            throw new FileNotFoundException($"There is no template '{template}'.");
        // What lives as long as the process keeps its prototype as long.
        var asset = AssetStore.Take(file);
        AssetStore.Finish(asset);
        return Cloner.Copy((SceneObject)asset.Object!);
    }
}
