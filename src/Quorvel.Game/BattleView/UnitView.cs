using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.ItemAnimation;

namespace Quorvel.BattleView;

public class UnitView : EntityView
{
    [Authored] protected UnitBackground mergeRankIndicator = null!;
    [Authored] protected TargetItem targetItem = null!;
    [Authored] protected SceneObject? spawnVFX, mergeVFX;

    [Authored] public ItemAnimationContainer? SpawnAnimation { get; private set; }
    [Authored] public ItemAnimationContainer? MergeAnimation { get; private set; }

    /// <summary>Played on a slot that strengthens its unit.</summary>
    [Authored] public ItemAnimationContainer? BuffAnimation { get; private set; }

    /// <summary>Its downward side points at the target.</summary>
    [Authored] public Transform RotationTransform { get; private set; } = null!;

    public UnitPosition BoardPosition { get; set; } = UnitPosition.UndefinedBoardPosition;
    public override TargetId TargetId => targetItem.TargetId;
    public override TargetItem AttachedTargetItem => targetItem;
}
