using Quorvel.Engine;

namespace Quorvel.Tests;

/// <summary>The game with the files that players get.</summary>
static class GameFiles
{
    internal static readonly string Assets = Find();

    internal static HeadlessHost Start() => HeadlessHost.Start(new() { Assets = Assets, Assemblies = [typeof(GameMarker).Assembly] });

    static string Find()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(folder.FullName, "assets", "project.json"))) folder = folder.Parent!;
        return Path.Combine(folder.FullName, "assets");
    }
}
