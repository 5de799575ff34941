using Quorvel.Engine;
using Quorvel.ItemAnimation;

namespace Quorvel.BattleView;

public class PathEffectView : EntityView
{
    [Authored] protected TargetItem targetItem = null!;

    public override TargetId TargetId => targetItem.TargetId;
    public override TargetItem AttachedTargetItem => targetItem;
}
