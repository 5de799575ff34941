namespace Quorvel.Engine;

public sealed record EngineOptions
{
    public string Assets { get; init; } = System.IO.Path.Combine(AppContext.BaseDirectory, "assets");

    /// <summary>Where progress and preferences lie; null: the host's own place.</summary>
    public string? DataPath { get; init; }

    /// <summary>Wins over project.json; empty: none.</summary>
    public string? FirstScene { get; init; }

    public (int Width, int Height)? ScreenSize { get; init; }
    public string[] Args { get; init; } = [];

    /// <summary>Where components and authored types are looked for, besides the engine.</summary>
    public System.Reflection.Assembly[] Assemblies { get; init; } = [];

    /// <summary>Beside the program, or in the source tree around it: so an edited picture shows without building.</summary>
    public static string FindAssets()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
            if (File.Exists(Path.Combine(folder.FullName, "assets", "project.json"))) return Path.Combine(folder.FullName, "assets");
        throw new DirectoryNotFoundException($"There is no folder 'assets' beside {AppContext.BaseDirectory} or above it.");
    }
}
