using Quorvel.Engine;

namespace Quorvel.Graphics;

/// <summary>Draws the tiles of the ground as long as it is enabled.</summary>
public sealed class GridPresenter : Component
{
    /// <summary>Renderers that lie on the ground and show nothing but the tiles.</summary>
    [Authored] List<MeshRenderer> grounds = [];
    [Authored] Texture tiles = null!;

    protected override void OnEnabled() => Show(true);
    protected override void OnDisabled() => Show(false);

    void Show(bool on)
    {
        foreach (var ground in grounds)
        {
            if (ground.IsAlive())
                (ground.Texture, ground.Enabled) = (tiles, on);
        }
    }
}
