using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>A position on a battle path that projectiles can target.</summary>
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
