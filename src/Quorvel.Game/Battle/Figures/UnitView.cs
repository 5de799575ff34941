using System.Numerics;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.SceneObjects;
using Quorvel.Simulation;
using TargetId = Quorvel.ItemAnimation.TargetId;

namespace Quorvel.Battle;

/// <summary>The view of a unit on its slot.</summary>
public class UnitView : EntityView
{
    const string UnitLayer = "Unit";
    const string UnitOnTopLayer = "UnitOnTop";

    /// <summary>In ticks. A younger unit still plays its entrance animation.</summary>
    const uint MaxTickDiff = 2;

    /// <summary>Units turn as quickly as they shoot, but not more slowly than this.</summary>
    const float MinimumRotationSpeed = 10;

    const int HighRank = 4;
    const int StarsPerRank = 3;

    [Authored] protected UnitBackground mergeRankIndicator = null!;
    [Authored] protected TargetItem targetItem = null!;
    [Authored] protected SceneObject? spawnVFX, mergeVFX;

    /// <summary>An additional effect for merges to a high rank.</summary>
    [Authored] SceneObject? highMergeVFX;

    /// <summary>The attack position of a unit that doesn't aim at the path.</summary>
    static readonly Fix64 noAttackPosition = -1;

    IMessageHubService? messageHubService;
    MonsterPresenter monsterPresenter = null!;
    ProjectilePresenter projectilePresenter = null!;
    float attackSpeed;
    Vector3? attackedPlace;
    uint lastAttackTick;
    VisualizationType currentVisualizationType;

    [Authored] public ItemAnimationContainer? SpawnAnimation { get; private set; }
    [Authored] public ItemAnimationContainer? MergeAnimation { get; private set; }

    /// <summary>Played when the unit's slot has a buff.</summary>
    [Authored] public ItemAnimationContainer? BuffAnimation { get; private set; }

    /// <summary>Its downward side points at the target.</summary>
    [Authored] public Transform RotationTransform { get; private set; } = null!;

    public UnitPosition BoardPosition { get; set; } = UnitPosition.UndefinedBoardPosition;
    public int MergeRank { get; set; }
    public bool IsPetrified { get; private set; }

    /// <summary>The target of the latest shot at a position on the path.</summary>
    public PathPositionTargetItem? PathPositionTargetItem { get; private set; }

    public override TargetId TargetId => targetItem.TargetId;
    public override TargetItem AttachedTargetItem => targetItem;

    protected VisualEffectPresenter? VisualEffectPresenter { get; private set; }
    protected SimulationController? SimulationController { get; private set; }

    /// <summary>Call once each time the view is taken from the pool.</summary>
    public virtual void InitializeView(
        IReadOnlyUnitEntity entity,
        TargetId targetId,
        IMessageHubService messageHubService,
        MonsterPresenter monsterPresenter,
        VisualEffectPresenter visualEffectPresenter,
        ProjectilePresenter projectilePresenter,
        SimulationController simulationController,
        IBalancingDataProvider balancingDataProvider)
    {
        InitializeBaseValues(entity);
        (lastAttackTick, attackedPlace) = (0, null);
        BoardPosition = entity.Position;
        MergeRank = entity.MergeRank;
        mergeRankIndicator.SetMergeRank(MergeRank, entity.DefinitionId);
        targetItem.TargetId = targetId;

        DisableVFX();
        if (entity.WasMerged && mergeVFX?.Get<ParticleSystem>() is { Bursts: [var burst, ..] } stars)
            stars.Bursts[0] = burst with { Count = StarsPerRank * (MergeRank + 1) };
        (entity.WasMerged ? MergeAnimation : SpawnAnimation)?.Play();
        (entity.WasMerged ? mergeVFX : spawnVFX)?.SetActive(true);
        highMergeVFX?.SetActive(entity.WasMerged && MergeRank >= HighRank);

        this.monsterPresenter = monsterPresenter;
        VisualEffectPresenter = visualEffectPresenter;
        this.projectilePresenter = projectilePresenter;
        SimulationController = simulationController;
        this.messageHubService = messageHubService;
        messageHubService.Subscribe<BattleMessages.UnitManaPowerUpLevelChangedMessage>(OnManaPowerUpChanged, this);
    }

    /// <summary>Shows a unit that is not part of the battle.</summary>
    public void ShowAsPreview(string unitId, Vector3 position, int mergeRank = 1)
    {
        DisableVFX();
        mergeRankIndicator.SetMergeRank(mergeRank, unitId);
        Transform.Position = position;
    }

    /// <summary>False after a merge or a move to another slot, which creates a new view.</summary>
    public override bool IsViewForEntity(IReadOnlyEntity? entity) =>
        base.IsViewForEntity(entity) && entity is IReadOnlyUnitEntity unit && unit.MergeRank == MergeRank && unit.Position == BoardPosition;

    public void UpdateView(IReadOnlyUnitEntity entity)
    {
        attackSpeed = (float)entity.AttackSpeed;
        IsPetrified = entity.HasModifier(ModifierTag.Petrify);
        UpdateVisualization(entity);
        if (entity.AttackState != AttackState.Attacking)
            return;
        if (entity.AttackTarget != EntityId.Invalid)
            UpdateMonsterAttack(entity);
        else if (entity.AttackPosition != noAttackPosition)
            UpdatePathPositionAttack(entity);
    }

    /// <summary>Draws the unit in front of all others while it is held.</summary>
    public void MoveToTop(bool shouldBeOnTopOfOtherUnits)
    {
        var layer = shouldBeOnTopOfOtherUnits ? UnitOnTopLayer : UnitLayer;
        SetSortingLayer(layer);
        mergeRankIndicator.SetSortingLayer(layer);
    }

    /// <summary>Plays a short dip when a unit merges on a neighbouring slot.</summary>
    public void Dip()
    {
        const float Depth = 0.9f;
        const float Seconds = 0.2f;

        Tween.Kill(Transform);
        Transform.LocalScale = new(Depth, Depth, 1);
        Transform.TweenScale(1, Seconds).Ease(EaseKind.OutBack);
    }

    /// <summary>Lifts the unit for a drag, and cancels its return to the slot.</summary>
    public void PickUp()
    {
        Tween.Kill(this);
        Lift();
    }

    /// <summary>Enlarges a unit that is held, or that the held unit would merge with. Doesn't cancel <see cref="GlideTo"/>, as the unit would then stay beside its slot.</summary>
    public void Lift()
    {
        const float Height = 1.2f;
        const float Seconds = 0.1f;

        Tween.Kill(Transform);
        Transform.TweenScale(Height, Seconds);
    }

    /// <summary>Moves the unit back to its slot, in front of the others.</summary>
    public void GlideTo(Vector3 place)
    {
        const float Seconds = 0.15f;

        // Not a tween of the transform: those are killed as soon as another unit is picked up.
        MoveToTop(shouldBeOnTopOfOtherUnits: true);
        Tween.To(() => Position, value => Position = value, place, Seconds)
            .On(this)
            .OnComplete(() => MoveToTop(shouldBeOnTopOfOtherUnits: false));
    }

    /// <summary>Invites the player to merge the held unit with this one. The scale returns to 1 first, as the looping animation ends where it began.</summary>
    public void Invite()
    {
        const float Seconds = 0.1f;

        Tween.Kill(Transform);
        Transform.TweenScale(1, Seconds).OnComplete(Transform.HighlightLoop);
    }

    /// <summary>Restores the normal scale of a unit that is no longer held or a possible partner.</summary>
    public void Rest()
    {
        const float Seconds = 0.15f;

        Tween.Kill(Transform);
        if (Transform.LocalScale != Vector3.One)
            Transform.TweenScale(1, Seconds);
    }

    public void SetUnitBackgroundMaterial(Material? material) => mergeRankIndicator.SetSpriteMaterial(material);

    public void DisableVFX()
    {
        spawnVFX?.SetActive(false);
        mergeVFX?.SetActive(false);
        highMergeVFX?.SetActive(false);
    }

    protected override void OnDisabled()
    {
        Tween.Kill(this, complete: true);
        messageHubService?.UnsubscribeAll(this);
        messageHubService = null;
    }

    void UpdateVisualization(IReadOnlyUnitEntity entity)
    {
        var type = entity.HasModifier(ModifierTag.Ascended2) ? VisualizationType.Ascended2
            : entity.HasModifier(ModifierTag.Ascended1) ? VisualizationType.Ascended
            : VisualizationType.Default;
        if (type == currentVisualizationType)
            return;

        CurrentVisualizationName = type.ToName();
        if (type < currentVisualizationType || entity.CreatedAt + MaxTickDiff < SimulationController!.CurrentFrame.Tick)
            Animations.Play(CurrentAnimator, Animations.UnitAnimations.Merge);
        currentVisualizationType = type;
    }

    void UpdateMonsterAttack(IReadOnlyUnitEntity entity)
    {
        var target = monsterPresenter.GetView(entity.AttackTarget);
        if (target is null)
        {
            // The shot is shown as soon as its target has a view.
            Animations.Play(CurrentAnimator, Animations.UnitAnimations.Idle);
            return;
        }

        if (TargetManager.FindTarget(target.TargetId) is { } item)
            AimAt(item.Transform.Position);
        if (lastAttackTick == entity.LastAttackTick)
            return;
        PlayShootAnimation();
        lastAttackTick = entity.LastAttackTick;
    }

    void UpdatePathPositionAttack(IReadOnlyUnitEntity entity)
    {
        if (lastAttackTick != entity.LastAttackTick)
        {
            PathPositionTargetItem =
                projectilePresenter.CreatePathPositionTargetItem(EntityId.PlayerId, entity.AttackPosition, entity.AttackPathId);
            attackedPlace = PathPositionTargetItem.Transform.Position;
            PlayShootAnimation();
            lastAttackTick = entity.LastAttackTick;
        }

        if (attackedPlace is { } place)
            AimAt(place);
    }

    void PlayShootAnimation()
    {
        SetShootInterval(1 / attackSpeed);
        CurrentItemAnimationContainer?.Play();
        Animations.Play(CurrentAnimator, Animations.UnitAnimations.Shoot);
    }

    public void AimAt(Vector3 place)
    {
        var way = place - RotationTransform.Position;
        var aim = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.Atan2(way.X, -way.Y));
        var share = MathF.Min(1, MathF.Max(attackSpeed, MinimumRotationSpeed) * Time.Delta);
        RotationTransform.LocalRotation = Quaternion.Slerp(RotationTransform.LocalRotation, aim, share);
    }

    void OnManaPowerUpChanged(BattleMessages.UnitManaPowerUpLevelChangedMessage message)
    {
        if (message.PlayerId == EntityId.PlayerId && message.UnitDefinitionId == EntityDefinitionId)
            Animations.Play(CurrentAnimator, Animations.UnitAnimations.ManaUpgrade);
    }
}
