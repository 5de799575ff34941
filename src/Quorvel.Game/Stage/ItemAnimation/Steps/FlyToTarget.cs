using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>
/// Brings the item to the target of its id and reports it there: also when it is stopped on the way, so no coin is ever lost. Without a
/// target it waits.
/// </summary>
public sealed class FlyToTarget : AbstractAnimationStepWithDuration
{
    Vector3 way, lastTargetPosition, aimOffset;
    TargetItem? target;
    Camera? camera, cameraTarget;

    /// <summary>Goes after a target that moves.</summary>
    [Authored] public bool FollowTarget { get; set; }

    /// <summary>The target may be shown by another camera: the item flies to where it is on the screen.</summary>
    [Authored] public bool UseScreenSpace { get; set; }
    [Authored] public Vector3 Offset { get; set; }
    [Authored] public Vector3 OffsetVariation { get; set; }

    /// <summary>Arrives somewhere on a ring around the offset.</summary>
    [Authored] public bool UseEllipseOffsetVariation { get; set; }
    [Authored] public Vector2 EllipseOffsetMinRadius { get; set; }
    [Authored] public Vector2 EllipseOffsetMaxRadius { get; set; }

    protected override string[] EaseNames => Axes.Names;

    public override void OnSetActive(AbstractItemAnimationContainer container, TargetId targetId, int order)
    {
        base.OnSetActive(container, targetId, order);
        FindTarget();
    }

    protected override void OnUpdateTargetId() => FindTarget();

    void FindTarget()
    {
        target = TargetManager.FindTarget(TargetId);
        camera = cameraTarget = null;
        // Given an id before it belongs to a container, it looks again when it plays.
        if (!UseScreenSpace || target == null || Container is null) return;
        camera = ItemAnimationUtils.FindCameraByLayer(Cameras.All, Container.Owner);
        cameraTarget = ItemAnimationUtils.FindCameraByLayer(Cameras.All, target.Owner);
        if (camera == cameraTarget || camera == null || cameraTarget == null) camera = cameraTarget = null;
    }

    protected override void OnStartAnimation()
    {
        if (!target.IsAlive()) return;
        base.OnStartAnimation();
        aimOffset = UseEllipseOffsetVariation ? GetRandomPointOnEllipse() : GetEffectiveValue(Offset, OffsetVariation);
        lastTargetPosition = FindTargetPosition() + aimOffset;
        way = lastTargetPosition - Transform.Position;
    }

    /// <summary>Of another camera's world only the place on the screen counts: the item keeps its own depth, or it would fly behind things.</summary>
    Vector3 FindTargetPosition()
    {
        var there = target!.Transform.Position;
        if (camera == null) return there;
        return ItemAnimationUtils.TransferWorldCoordinates(there, cameraTarget, camera, ItemAnimationUtils.CameraDistance(Transform.Position, camera));
    }

    Vector3 GetRandomPointOnEllipse()
    {
        float x = GetEffectiveValue(EllipseOffsetMinRadius.X, EllipseOffsetMaxRadius.X);
        float y = GetEffectiveValue(EllipseOffsetMinRadius.Y, EllipseOffsetMaxRadius.Y);
        var (sin, cos) = MathF.SinCos(GetEffectiveValue(0, MathF.Tau));
        return Offset + new Vector3(x * cos, y * sin, 0);
    }

    protected override bool UpdateAnimation(float delta, out float rest)
    {
        if (!target.IsAlive())
        {
            rest = delta;
            return true;
        }
        bool runs = base.UpdateAnimation(delta, out rest);
        var move = way * GetEaseProgressValue();
        if (FollowTarget)
        {
            var aim = FindTargetPosition() + aimOffset;
            move += aim - lastTargetPosition;
            lastTargetPosition = aim;
        }
        if (!runs) InformArrived();
        Transform.Translate(move, Space.World);
        return runs;
    }

    protected override void OnStopAnimation() => InformArrived();

    public override void OnSetInactive()
    {
        base.OnSetInactive();
        InformArrived();
    }

    void InformArrived() => Arrival.Inform(ref target, Container);
}

/// <summary>An item arrives once for each start.</summary>
static class Arrival
{
    internal static void Inform(ref TargetItem? target, AbstractItemAnimationContainer item)
    {
        var reached = target;
        target = null;
        if (reached.IsAlive() && !ItemAnimationObjectPool.Instance.ShuttingDown) reached!.OnItemArrived(item);
    }
}
