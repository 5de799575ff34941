using Quorvel.Engine;
using Quorvel.ItemAnimation;

namespace Quorvel.BattleView;

public class MonsterView : EntityView
{
    [Authored] public TargetItem TargetItem { get; private set; } = null!;
    [Authored] public Text HealthText { get; private set; } = null!;

    /// <summary>Damage numbers rise from there.</summary>
    [Authored] public Transform DamageNumbersParent { get; private set; } = null!;

    /// <summary>For those who tune the ranges.</summary>
    [Authored] public SpriteRenderer RangeDebugIndicator { get; private set; } = null!;

    public override TargetId TargetId => TargetItem.TargetId;
    public override TargetItem AttachedTargetItem => TargetItem;
}
