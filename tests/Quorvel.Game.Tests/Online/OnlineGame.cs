using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;

namespace Quorvel.Tests.Online;

/// <summary>The game with everything that a server adds to it, as set up by the gallery.</summary>
public abstract class OnlineGame : IDisposable
{
    protected HeadlessHost Game { get; } =
        HeadlessHost.Start(new() { Assets = GameFiles.Assets, FirstScene = "Gallery", Assemblies = [typeof(GameMarker).Assembly] });

    protected OnlineGame() => Game.RunUntil(() => Scenes.IsLoaded("Gallery") && Resolve<Start.OfflineModeService>().HasLoadingFinished(), 30);

    internal static T Resolve<T>() where T : class => Scenes.Find("Gallery")!.Container!.Resolve<T>();

    protected static IMessageHubService Hub => Resolve<IMessageHubService>();

    protected void Take(params NakamaMessage[] records)
    {
        foreach (var record in records)
        {
            Task taking = null!;
            Game.Do(() => taking = Resolve<ProtoHandlerService>().Handle(record, isSocketPush: false, warnIfNotHandled: true));
            Game.RunUntil(() => taking.IsCompleted, maxSeconds: 5);
            taking.GetAwaiter().GetResult();
        }
    }

    public void Dispose()
    {
        Game.Dispose();
        GC.SuppressFinalize(this);
    }
}
