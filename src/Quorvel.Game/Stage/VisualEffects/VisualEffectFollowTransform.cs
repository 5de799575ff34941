using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.VisualEffects;

/// <summary>Makes an effect follow its target only along some axes, like a light that stays on the floor.</summary>
public sealed class VisualEffectFollowTransform : Component
{
    readonly List<TrailRenderer> trails = [];

    [Authored] Vector3 localPosition;

    VisualEffectDefinition? effect;
    Transform? parent, target;

    [Authored] public bool FollowX { get; private set; } = true;
    [Authored] public bool FollowY { get; private set; } = true;
    [Authored] public bool FollowZ { get; private set; } = true;

    [AuthoredAction]
    public void OnVfxStarted(VisualEffectStartEventArgs args)
    {
        (effect, parent, target) = (args.Definition, args.Parameters?.Trigger?.Transform, args.Parameters?.ReferenceTransform);
        trails.Clear();
        FindAll(trails);
        ClearTrails();
    }

    [AuthoredAction] public void OnVfxEnded(VisualEffectView view) => ClearTrails();

    /// <summary>A reused effect must not draw a trail from its previous position.</summary>
    void ClearTrails() => trails.ForEach(trail => trail.Clear());

    protected override void OnLateUpdate(float dt)
    {
        if (target is null || !target.Owner.IsAlive())
            return;
        Vector3 follow = target.TransformPoint(effect!.PositionOffset), stay = parent?.TransformPoint(localPosition) ?? localPosition;
        Transform.Position = new(FollowX ? follow.X : stay.X, FollowY ? follow.Y : stay.Y, FollowZ ? follow.Z : stay.Z);
    }
}
