using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Engine.Tests;
using Quorvel.Start;

namespace Quorvel.Tests;

/// <summary>A game with the files that players get, but nothing of it starts by itself.</summary>
sealed class GameFiles : IDisposable
{
    internal static readonly string Assets = EngineOptions.FindAssets();

    readonly AssetFolder folder;

    /// <param name="first">The scene to begin with, if any.</param>
    internal GameFiles(string? first = null)
    {
        folder = first == null ? new() : new(("First.xml", first));
        foreach (string entry in Directory.GetFileSystemEntries(Assets))
            if (Path.GetFileName(entry) is var name && name != "project.json") File.CreateSymbolicLink(Path.Combine(folder.Options.Assets, name), entry);
        Game = HeadlessHost.Start(folder.Options with { FirstScene = first == null ? null : "First", Assemblies = [typeof(GameMarker).Assembly] });
        if (first != null) Game.RunUntil(() => Scenes.IsLoaded("First"), 5);
    }

    internal HeadlessHost Game { get; }

    /// <summary>The whole game, as players start it.</summary>
    /// <param name="dataPath">Where the player's progress lies; without it the player is new.</param>
    internal static HeadlessHost Start(string? dataPath = null, (int Width, int Height)? screenSize = null) =>
        HeadlessHost.Start(new() { Assets = Assets, DataPath = dataPath, Assemblies = [typeof(GameMarker).Assembly], ScreenSize = screenSize });

    /// <summary>The whole game with the player's progress, and nothing of its first place yet.</summary>
    internal static HeadlessHost Load(string? dataPath = null)
    {
        var game = Start(dataPath);
        game.RunUntil(() => Scenes.IsLoaded("MainScene") && MainScene.Resolve<OfflineModeService>().HasLoadingFinished(), maxSeconds: 30);
        return game;
    }

    /// <summary>The whole game, past its start: in a battle for a new player.</summary>
    internal static HeadlessHost Enter(string? dataPath = null)
    {
        var game = Start(dataPath);
        game.RunUntil(() => Scenes.Active.Name.EndsWith("ContextScene", StringComparison.Ordinal), maxSeconds: 30);
        return game;
    }

    internal static HeadlessHost EnterMenu(string? dataPath = null)
    {
        var game = Enter(dataPath);
        var hub = Scenes.Active.Container!.Resolve<IMessageHubService>();
        game.Do(() => hub.Publish(new GameStateMessages.ChangeStateMessage(GameStateEvents.EnterMainMenuState)));
        game.RunUntil(() => Scenes.Active.Name == "MainMenuContextScene", maxSeconds: 30);
        return game;
    }

    public void Dispose()
    {
        Game.Dispose();
        folder.Dispose();
    }
}
