using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Sorts particle systems and trails, which are drawn in the world, relative to the canvas of their view.</summary>
public sealed class AdjustParticleRenderOrderToCurrentCanvas : Component
{
    [Authored] int additionalSortingOrder;

    protected override void OnStart()
    {
        if (Find<Canvas>(Search.Parents) is not { } canvas)
        {
            CoreLogger.Error(LoggerGame.Game_Error, "AdjustParticleRenderOrderToCurrentCanvas had no canvas in root.");
            return;
        }

        var effects = new List<Renderer>();
        FindAll(effects, Search.Children, inactive: true);
        foreach (var effect in effects)
            if (effect is ParticleSystem or TrailRenderer)
                effect.SortingOrder = canvas.RootCanvas.SortingOrder + additionalSortingOrder;
    }
}
