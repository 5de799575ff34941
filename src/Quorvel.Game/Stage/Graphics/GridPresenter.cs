using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Graphics;

/// <summary>Draws the tiles of the ground as long as it is enabled.</summary>
public sealed class GridPresenter : Component
{
    const string GroundTagName = "Ground", GridVisualizationShaderKey = "_GRID_TILE_VISUALIZATION";
    const int GridBoundsTextureDimension = 64;

    static readonly int gridBounds = Material.Id("_GridBoundsTexture");

    /// <summary>They lie on the ground and show nothing but the tiles. Where none is named, it is those that the scene has tagged.</summary>
    [Authored] List<MeshRenderer> groundMeshes = [];

    /// <summary>Where none is named, it is those of the meshes.</summary>
    [Authored] List<Material> groundMaterials = [];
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
        if (groundMeshes.Count == 0)
            FindGround();
        if (groundMaterials.Count == 0)
            groundMeshes.ForEach(Prepare);
        Show(true);
    }

    protected override void OnDisabled() => Show(false);

    void FindGround()
    {
        Components.All(groundMeshes);
        groundMeshes.RemoveAll(static mesh => mesh.Owner.Tag != GroundTagName);
        if (groundMeshes.Count == 0)
            CoreLogger.Error(LoggerGame.Game_Asset, $"No mesh renderer tagged with '{GroundTagName}'. Grid drawing disabled.");
    }

    void Prepare(MeshRenderer ground)
    {
        ground.Texture = tiles;
        ground.Material.Shader = Shaders.Find(nameof(ShaderProgram.Grid))!;
        groundMaterials.Add(ground.Material);
    }

    void Show(bool on)
    {
        foreach (var material in groundMaterials)
        {
            material.SetTexture(gridBounds, on ? gridBoundsTexture : whiteTexture);
            material.SetFloat(GridVisualizationShaderKey, on ? 1 : 0);
        }
    }
}
