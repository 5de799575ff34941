using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Graphics;

/// <summary>Shows the tile grid on the ground while enabled.</summary>
public sealed class GridPresenter : Component
{
    const string GroundTagName = "Ground", GridVisualizationShaderKey = "_GRID_TILE_VISUALIZATION";
    const int GridBoundsTextureDimension = 64;

    static readonly int gridBounds = Material.Id("_GridBoundsTexture");

    /// <summary>Meshes on the ground that show nothing but the grid. If empty, all meshes with the ground tag are used.</summary>
    [Authored] List<MeshRenderer> groundMeshes = [];

    /// <summary>If empty, the materials of the meshes are used.</summary>
    [Authored] List<Material> groundMaterials = [];
    [Authored] Texture tiles = null!;

    /// <summary>Masks for the area that is out of bounds: everything, and nothing.</summary>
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
