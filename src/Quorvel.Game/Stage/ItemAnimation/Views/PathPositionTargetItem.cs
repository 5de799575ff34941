using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>A place on a battle path that shots can fly to.</summary>
public sealed class PathPositionTargetItem : TargetItem
{
    public void Init(TargetId targetId, Vector3 position, Transform parent, Action<PathPositionTargetItem> onTargetReached)
    {
        TargetId = targetId;
        OnSourceArrivedFn = _ => onTargetReached(this);
        Transform.SetParent(parent);
        Transform.Position = position;
    }
}
