using Quorvel.Engine;
using Quorvel.Engine.Tests;
using Quorvel.Graphics;

namespace Quorvel.Tests.Graphics;

public sealed class GridTests
{
    [Fact]
    public void Grid_is_shown_on_tagged_ground_while_enabled()
    {
        using var files = new AssetFolder(("Field.xml", """
            <Template><Object name="Field">
              <Object name="Lawn" tag="Ground"><MeshRenderer/></Object> <Object name="Tiles"><GridPresenter/></Object>
              <Object name="Sky"><MeshRenderer/></Object> <Object name="Path" tag="Ground"><MeshRenderer/></Object>
            </Object></Template>
            """));
        using var game = HeadlessHost.Start(files.Options with { Assemblies = [typeof(GameMarker).Assembly] });
        var field = game.Load<SceneObject>("Field").Result!.Clone();
        List<MeshRenderer> renderers = [];
        field.FindAll(renderers);
        Assert.Equal("Lawn Path", Tiled());
        field.Find<GridPresenter>()!.Enabled = false;
        Assert.Equal("", Tiled());
        Assert.Silent(game.Errors);

        string Tiled() => string.Join(' ', renderers.Where(renderer => renderer.Material.GetFloat("_GRID_TILE_VISUALIZATION") == 1).Select(renderer => renderer.Name));
    }
}
