using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>
/// Moves the item to the target of its id and reports the arrival there, even if it is stopped on the way, so that no coin is lost. Waits as long as
/// there is no target.
/// </summary>
public sealed class FlyToTarget : AbstractAnimationStepWithDuration
{
    Vector3 way, lastTargetPosition, aimOffset;
    TargetItem? target;
    Camera? camera, cameraTarget;

    /// <summary>Follows a moving target.</summary>
    [Authored] public bool FollowTarget { get; set; }

    /// <summary>For targets shown by another camera: the item flies to their position on the screen.</summary>
    [Authored] public bool UseScreenSpace { get; set; }
    [Authored] public Vector3 Offset { get; set; }
    [Authored] public Vector3 OffsetVariation { get; set; }

    /// <summary>Aims at a random point on a ring around the offset.</summary>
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
        // If the id is set before the step has a container, this runs again when the container plays.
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

    /// <summary>For targets shown by another camera, only the position on the screen counts. The item keeps its own depth, or it would fly behind other objects.</summary>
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

/// <summary>Reports an item's arrival at most once per start.</summary>
static class Arrival
{
    internal static void Inform(ref TargetItem? target, AbstractItemAnimationContainer item)
    {
        var reached = target;
        target = null;
        if (reached.IsAlive() && !ItemAnimationObjectPool.Instance.ShuttingDown) reached!.OnItemArrived(item);
    }
}
