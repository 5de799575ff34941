using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Effects are drawn in the world: this puts them right in front of the view that they belong to.</summary>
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
