using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>Clears the trails of a pooled projectile, which would otherwise connect its last hit with its new start. Called by its container.</summary>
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
