using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Graphics;

/// <summary>Draws the tiles of the ground as long as it is enabled.</summary>
public sealed class GridPresenter : Component
{
    const string GroundTagName = "Ground", GridVisualizationShaderKey = "_GRID_TILE_VISUALIZATION";
    const int GridBoundsTextureDimension = 64;

    static readonly int gridBounds = Material.Id("_GridBoundsTexture");

    /// <summary>Renderers that lie on the ground and show nothing but the tiles. Where none is named, it is the one that the scene has tagged.</summary>
    [Authored] List<MeshRenderer> grounds = [];
    [Authored] Texture tiles = null!;

    /// <summary>What they cover is out of bounds: everything, and nothing.</summary>
    Texture whiteTexture = null!, gridBoundsTexture = null!;

    protected override void OnCreated() =>
        (whiteTexture, gridBoundsTexture) = (Texture.Plain(2, isWhite: true), Texture.Plain(GridBoundsTextureDimension, isWhite: false));

    protected override void OnDestroyed()
    {
        EngineObject.Destroy(whiteTexture);
        EngineObject.Destroy(gridBoundsTexture);
    }

    protected override void OnEnabled()
    {
        if (grounds.Count == 0)
        {
            if (Scenes.FindByTag(GroundTagName)?.Get<MeshRenderer>() is { } ground)
                grounds.Add(ground);
            else
                CoreLogger.Error(LoggerGame.Game_Asset, $"No mesh renderer tagged with '{GroundTagName}'. Grid drawing disabled.");
        }

        Show(true);
    }

    protected override void OnDisabled() => Show(false);

    void Show(bool on)
    {
        foreach (var ground in grounds)
        {
            if (!ground.IsAlive())
                continue;
            ground.Texture = tiles;
            ground.Material.Shader = Shaders.Find(nameof(ShaderProgram.Grid))!;
            ground.Material.SetTexture(gridBounds, on ? gridBoundsTexture : whiteTexture);
            ground.Material.SetFloat(GridVisualizationShaderKey, on ? 1 : 0);
        }
    }
}
