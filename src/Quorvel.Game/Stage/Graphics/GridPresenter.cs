using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Graphics;

/// <summary>Draws the tiles of the ground as long as it is enabled.</summary>
public sealed class GridPresenter : Component
{
    const string GroundTagName = "Ground";

    /// <summary>Renderers that lie on the ground and show nothing but the tiles. Where none is named, it is the one that the scene has tagged.</summary>
    [Authored] List<MeshRenderer> grounds = [];
    [Authored] Texture tiles = null!;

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
            if (ground.IsAlive())
                (ground.Texture, ground.Enabled) = (tiles, on);
        }
    }
}
