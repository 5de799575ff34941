namespace Quorvel.Engine;

/// <summary>Small files below assets/resources. They load synchronously and stay in memory.</summary>
public static class Packaged
{
    public static bool Has(string path) => AssetIndex.Current.FindPackaged(path) != null;

    /// <param name="path">For example "Generated/BuildConfig".</param>
    /// <returns>Null if there is no such file.</returns>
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
