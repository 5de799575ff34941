using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Tests.Graphics;

public sealed class BlurTests : IDisposable
{
    readonly HeadlessHost game = GameFiles.Enter();
    readonly List<bool> camera = [];

    public void Dispose() => game.Dispose();

    /// <summary>The layers that have a panel after the request. A star marks those that blur.</summary>
    string After(bool enabled, UiLayerDefinition? layer)
    {
        game.Do(() => Scenes.Active.Container!.Resolve<IMessageHubService>().Publish(new BlurMessages.ToggleBlur(enabled, layer)));
        game.Step(1);
        List<BlurredBackgroundPresenter> panels = [];
        Components.All(panels);
        return string.Join(' ', panels.Select(panel => panel.UiLayer!.UiLayerDefinition.Name + (Blurs(panel) ? "*" : "")).Order());
    }

    static bool Blurs(BlurredBackgroundPresenter panel) => panel.Find<Image>()!.Material?.Shader.Program == ShaderProgram.Blur;

    [Fact]
    public void Only_one_panel_blurs_however_many_layers_request_it()
    {
        Scenes.Active.Container!.Resolve<IMessageHubService>().Subscribe<BlurMessages.ToggleCameraBlur>(m => camera.Add(m.Enabled), this);

        Assert.Equal("Popups*", After(true, UiLayers.Popups));
        Assert.Equal("Popups*", After(true, UiLayers.Popups));
        Assert.Equal("Background* Popups", After(true, null));
        Assert.Equal("Background* Popups", After(false, UiLayers.Popups));
        Assert.Equal("Popups*", After(false, null));
        Assert.Equal([true], camera);
        Assert.Equal("", After(false, UiLayers.Popups));
        Assert.Equal("", After(false, UiLayers.Popups));
        Assert.Equal([true, false, false], camera);
        Assert.Silent(game.Errors);
    }
}
