namespace Quorvel.Engine.Tests;

/// <summary>A game that consists of the files written by a test.</summary>
sealed class AssetFolder : IDisposable
{
    readonly string root = Path.Combine(Path.GetTempPath(), $"quorvel-assets-{Guid.NewGuid():N}");

    internal AssetFolder(params (string Path, string Content)[] files)
    {
        Directory.CreateDirectory(root);
        foreach (var (path, content) in files) Write(path, content);
    }

    internal void Write(string path, string content)
    {
        string file = Path.Combine(root, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, content);
    }

    internal EngineOptions Options => new() { Assets = root, Assemblies = [typeof(AssetFolder).Assembly] };

    internal HeadlessHost Start() => HeadlessHost.Start(Options);

    public void Dispose() => Directory.Delete(root, true);
}

static class Loading
{
    /// <summary>Loads an asset, and runs a frame if it isn't in memory yet.</summary>
    internal static AssetHandle<T> Load<T>(this HeadlessHost game, string key) where T : class
    {
        var handle = AssetSystem.Load<T>(key);
        if (!handle.IsDone) game.Frame();
        Assert.True(handle.IsDone);
        return handle;
    }
}
