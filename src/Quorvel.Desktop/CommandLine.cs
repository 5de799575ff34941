using Quorvel.Engine;

namespace Quorvel.Desktop;

/// <summary>The parsed command line.</summary>
sealed record CommandLine
{
    public const string Help = """
        quorvel [options]
          --data FOLDER    save the progress in this folder instead of the user's own
          --size 720x1280  window size in pixels
          --scene KEY      start with this scene
          --battle NAME    start with this battle: PvELevel05, PvELevel05Hard, PvP
          --tutorials      enable the tutorials, which scripts skip by default
          --no-tutorials   skip the tutorials
          --check          load every asset, list all errors and exit
          --look FILE      run the steps of a script ("-" for standard input), then exit
          --allow-errors   continue a script when the game logs an error
        """;

    public string? DataPath { get; private init; }
    public string? FirstScene { get; private init; }
    public (int, int)? Size { get; private init; }
    public string? Script { get; private init; }
    public bool AllowErrors { get; private init; }
    public bool Check { get; private init; }
    public bool WantsHelp { get; private init; }

    /// <summary>By default, tutorials are off while a script runs, as they would get in its way.</summary>
    public bool TeachesPlayers => teachesPlayers ?? Script == null;
    bool? teachesPlayers;

    /// <summary>Arguments that only the game itself understands.</summary>
    public string[] ForTheGame { get; private init; } = [];

    /// <exception cref="FormatException">The arguments are invalid. The message is meant for the user.</exception>
    public static CommandLine Parse(string[] args)
    {
        var line = new CommandLine();
        for (int i = 0; i < args.Length; i++)
        {
            line = args[i] switch
            {
                "--data" => line with { DataPath = Path.GetFullPath(Value()) },
                "--size" => line with { Size = ParseSize(Value()) },
                "--scene" => line with { FirstScene = Value() },
                "--battle" => line with { ForTheGame = [.. line.ForTheGame, args[i], Value()] },
                "--tutorials" => line with { teachesPlayers = true },
                "--no-tutorials" => line with { teachesPlayers = false },
                "--check" => line with { Check = true },
                "--look" => line with { Script = Value() },
                "--allow-errors" => line with { AllowErrors = true },
                "-h" or "--help" => line with { WantsHelp = true },
                _ => throw new FormatException($"Unknown option '{args[i]}'. Use --help to list all options.")
            };

            string Value() => ++i < args.Length && args[i].Length > 0 ? args[i] : throw new FormatException($"{args[i - 1]} requires a value.");
        }
        return line;
    }

    /// <exception cref="FormatException">There is no such battle.</exception>
    public EngineOptions ToEngineOptions()
    {
        string assets = EngineOptions.FindAssets();
        if (ForTheGame is ["--battle", var battle, ..] && !File.Exists(Path.Combine(assets, "matches", $"{battle}MatchConfig.json")))
            throw new FormatException($"There is no battle '{battle}'. Use --help for examples.");
        return new()
        {
            Assets = assets,
            DataPath = DataPath,
            FirstScene = FirstScene,
            ScreenSize = Size,
            Args = TeachesPlayers ? [.. ForTheGame, "--tutorials"] : ForTheGame,
            Assemblies = [typeof(GameMarker).Assembly]
        };
    }

    static (int, int) ParseSize(string text) =>
        text.Split('x') is [var w, var h] && int.TryParse(w, out int width) && int.TryParse(h, out int height) && width > 0 && height > 0
            ? (width, height)
            : throw new FormatException($"'{text}' is not a valid size; expected something like 720x1280.");
}
