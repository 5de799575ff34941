namespace Quorvel.Engine;

/// <summary>Small files below assets/resources, there at once when asked for, and kept.</summary>
public static class Packaged
{
    public static bool Has(string path) => AssetIndex.Current.FindPackaged(path) != null;

    /// <param name="path">"Generated/BuildConfig"</param>
    /// <returns>null where there is none.</returns>
    /// <exception cref="AuthoringException"/>
    public static T? Load<T>(string path) where T : class
    {
        MainThread.Check();
        if (AssetIndex.Current.FindPackaged(path) is not { } file) return null;
        var asset = AssetStore.Take(file, asTexture: typeof(T) == typeof(Texture));
        AssetStore.Finish(asset);
        return asset.As(typeof(T)) as T;
    }
}
