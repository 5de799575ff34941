using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>Keeps the trails of a pooled shot from joining where it hit last with where it starts now. Its container calls it.</summary>
sealed class ProjectileSetup : Component
{
    [Authored] TrailRenderer[] trailRenderers = [];

    [AuthoredAction]
    public void Initialize(AbstractItemAnimationContainer container)
    {
        foreach (var trail in trailRenderers)
        {
            trail.Clear();
            trail.Enabled = true;
        }
    }

    [AuthoredAction]
    public void CleanUp(AbstractItemAnimationContainer container)
    {
        foreach (var trail in trailRenderers) trail.Enabled = false;
    }
}
