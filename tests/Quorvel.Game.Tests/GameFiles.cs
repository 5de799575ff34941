using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Engine.Tests;
using Quorvel.Start;

namespace Quorvel.Tests;

/// <summary>An engine with the game's real assets, in which the game itself doesn't start.</summary>
sealed class GameFiles : IDisposable
{
    internal static readonly string Assets = EngineOptions.FindAssets();

    readonly AssetFolder folder;

    /// <param name="first">The content of the first scene, if any.</param>
    internal GameFiles(string? first = null)
    {
        folder = first == null ? new() : new(("First.xml", first));
        foreach (string entry in Directory.GetFileSystemEntries(Assets))
            if (Path.GetFileName(entry) is var name && name != "project.json") File.CreateSymbolicLink(Path.Combine(folder.Options.Assets, name), entry);
        Game = HeadlessHost.Start(folder.Options with { FirstScene = first == null ? null : "First", Assemblies = [typeof(GameMarker).Assembly] });
        if (first != null) Game.RunUntil(() => Scenes.IsLoaded("First"), 5);
    }

    internal HeadlessHost Game { get; }

    /// <summary>Starts the whole game, as players do.</summary>
    /// <param name="dataPath">The folder with the player's progress; null for a new player.</param>
    internal static HeadlessHost Start(string? dataPath = null, (int Width, int Height)? screenSize = null) =>
        HeadlessHost.Start(new() { Assets = Assets, DataPath = dataPath, Assemblies = [typeof(GameMarker).Assembly], ScreenSize = screenSize });

    /// <summary>Starts the whole game and loads the player's progress, without waiting for the first context.</summary>
    internal static HeadlessHost Load(string? dataPath = null)
    {
        var game = Start(dataPath);
        game.RunUntil(() => Scenes.IsLoaded("MainScene") && MainScene.Resolve<OfflineModeService>().HasLoadingFinished(), maxSeconds: 30);
        return game;
    }

    /// <summary>Starts the whole game and waits for the first context, which is a battle for new players.</summary>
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
