using Quorvel.Engine;
using Quorvel.Offline;

namespace Quorvel.Tests;

/// <summary>The whole game with a new player, for tests of what lives as long as the game runs.</summary>
public abstract class MainScene : IDisposable
{
    protected MainScene()
    {
        Game = GameFiles.Start();
        Game.RunUntil(() => Scenes.IsLoaded("MainScene") && Resolve<OfflineModeService>().HasLoadingFinished(), maxSeconds: 30);
    }

    protected HeadlessHost Game { get; }

    protected static T Resolve<T>() where T : class => Scenes.Find("MainScene")!.Container!.Resolve<T>();

    public void Dispose()
    {
        Game.Dispose();
        GC.SuppressFinalize(this);
    }
}
