using Quorvel.Engine;
using Quorvel.Engine.Tests;
using Quorvel.Graphics;

namespace Quorvel.Tests.Graphics;

public sealed class GridTests
{
    [Fact]
    public void Tiles_lie_on_the_tagged_ground_while_they_are_wanted()
    {
        using var files = new AssetFolder(("Field.xml", """
            <Template><Object name="Field"><Object name="Lawn" tag="Ground"><MeshRenderer/></Object> <Object name="Tiles"><GridPresenter/></Object></Object></Template>
            """));
        using var game = HeadlessHost.Start(files.Options with { Assemblies = [typeof(GameMarker).Assembly] });
        var field = game.Load<SceneObject>("Field").Result!.Clone();
        var (lawn, tiles) = (field.Find<MeshRenderer>()!, field.Find<GridPresenter>()!);
        Assert.Equal(1, lawn.Material.GetFloat("_GRID_TILE_VISUALIZATION"));
        tiles.Enabled = false;
        Assert.Equal(0, lawn.Material.GetFloat("_GRID_TILE_VISUALIZATION"));
        Assert.Silent(game.Errors);
    }
}
