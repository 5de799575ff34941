namespace Quorvel.Engine;

public sealed record EngineOptions
{
    public string Assets { get; init; } = System.IO.Path.Combine(AppContext.BaseDirectory, "assets");

    /// <summary>The folder for saves and preferences; null: the host's default.</summary>
    public string? DataPath { get; init; }

    /// <summary>Overrides project.json; empty: none.</summary>
    public string? FirstScene { get; init; }

    public (int Width, int Height)? ScreenSize { get; init; }
    public string[] Args { get; init; } = [];

    /// <summary>Searched for components and authored types, besides the engine.</summary>
    public System.Reflection.Assembly[] Assemblies { get; init; } = [];

    /// <summary>Finds the assets beside the program, or in the source tree around it, where edited pictures need no build.</summary>
    public static string FindAssets()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
            if (File.Exists(Path.Combine(folder.FullName, "assets", "project.json"))) return Path.Combine(folder.FullName, "assets");
        throw new DirectoryNotFoundException($"Could not find a folder 'assets' in {AppContext.BaseDirectory} or any folder above it.");
    }
}
