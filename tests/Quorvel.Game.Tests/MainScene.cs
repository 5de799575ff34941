using Quorvel.Engine;

namespace Quorvel.Tests;

/// <summary>The whole game with a new player, for tests of services that live as long as the game.</summary>
public abstract class MainScene : IDisposable
{
    protected HeadlessHost Game { get; } = GameFiles.Load();

    internal static T Resolve<T>() where T : class => Scenes.Find("MainScene")!.Container!.Resolve<T>();

    public void Dispose()
    {
        Game.Dispose();
        GC.SuppressFinalize(this);
    }
}
