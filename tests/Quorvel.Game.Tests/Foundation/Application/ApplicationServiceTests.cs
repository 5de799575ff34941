using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Tests.Application;

public sealed class ApplicationServiceTests
{
    [Theory]
    [InlineData(0.5, "")]
    [InlineData(1.5, "wake up")]
    [InlineData(7201, "reload")]
    public void Resuming_reloads_the_game_after_a_long_absence(double seconds, string expected)
    {
        using var game = GameFiles.Enter();
        var hub = Scenes.Active.Container!.Resolve<IMessageHubService>();
        List<string> heard = [];
        hub.Subscribe<ApplicationMessages.OnWakeup>(_ => heard.Add("wake up"), this);
        hub.Subscribe<ApplicationMessages.OnReload>(_ => heard.Add("reload"), this);

        game.Happen(InputKind.Minimized);
        game.Frame();
        game.UtcNow += TimeSpan.FromSeconds(seconds);
        game.Happen(InputKind.Restored);
        game.Frame();

        Assert.Equal(expected, string.Join(' ', heard));
        game.Step(0.1f);
        Assert.Equal(expected == "reload", Scenes.Loaded.Count == 1);
    }

    [Fact]
    public void Reload_during_startup_loads_the_main_scene_only_once()
    {
        using var game = GameFiles.Enter();
        List<string> loaded = [];
        var application = Scenes.Active.Container!.Resolve<IApplicationService>();
        Scenes.SceneLoaded += (scene, _) =>
        {
            loaded.Add(scene.Name);
            if (loaded.Count == 1)
                application.Reload(ReloadReason.Error);
        };
        game.Do(() => application.Reload(ReloadReason.Error));
        game.Step(5);

        Assert.Equal(["Boot", "Boot", "MainScene"], loaded.Take(3));
        Assert.Single(loaded, "MainScene");
        Assert.Silent(game.Errors);
    }
}
