using System.Numerics;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.SceneObjects;
using Quorvel.Simulation;
using TargetId = Quorvel.ItemAnimation.TargetId;

namespace Quorvel.Battle;

/// <summary>A hero on his plate.</summary>
public class UnitView : EntityView
{
    const string UnitLayer = "Unit";
    const string UnitOnTopLayer = "UnitOnTop";

    /// <summary>In ticks. A younger unit still plays its entrance.</summary>
    const uint MaxTickDiff = 2;

    /// <summary>Quick shooters also turn quickly; nobody turns more slowly than this.</summary>
    const float MinimumRotationSpeed = 10;

    const int HighRank = 4;
    const int StarsPerRank = 3;

    [Authored] protected UnitBackground mergeRankIndicator = null!;
    [Authored] protected TargetItem targetItem = null!;
    [Authored] protected SceneObject? spawnVFX, mergeVFX;

    /// <summary>More than stars, for a merge that took long to come.</summary>
    [Authored] SceneObject? highMergeVFX;

    /// <summary>The unit aims at no place.</summary>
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

    /// <summary>Played on a slot that strengthens its unit.</summary>
    [Authored] public ItemAnimationContainer? BuffAnimation { get; private set; }

    /// <summary>Its downward side points at the target.</summary>
    [Authored] public Transform RotationTransform { get; private set; } = null!;

    public UnitPosition BoardPosition { get; set; } = UnitPosition.UndefinedBoardPosition;
    public int MergeRank { get; set; }
    public bool IsPetrified { get; private set; }

    /// <summary>Where the latest shot at a place on the path flies.</summary>
    public PathPositionTargetItem? PathPositionTargetItem { get; private set; }

    public override TargetId TargetId => targetItem.TargetId;
    public override TargetItem AttachedTargetItem => targetItem;

    protected VisualEffectPresenter? VisualEffectPresenter { get; private set; }
    protected SimulationController? SimulationController { get; private set; }

    /// <summary>Once in each life of a pooled view.</summary>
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

    /// <summary>Shows a unit that does not exist yet.</summary>
    public void ShowAsPreview(string unitId, Vector3 position, int mergeRank = 1)
    {
        DisableVFX();
        mergeRankIndicator.SetMergeRank(mergeRank, unitId);
        Transform.Position = position;
    }

    /// <summary>A merge or a move to another slot makes a new view.</summary>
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

    /// <summary>In front of all others, while a finger holds it.</summary>
    public void MoveToTop(bool shouldBeOnTopOfOtherUnits)
    {
        var layer = shouldBeOnTopOfOtherUnits ? UnitOnTopLayer : UnitLayer;
        SetSortingLayer(layer);
        mergeRankIndicator.SetSortingLayer(layer);
    }

    /// <summary>The cloth gives a little when somebody lands on it.</summary>
    public void Dip()
    {
        const float Depth = 0.9f;
        const float Seconds = 0.2f;

        Tween.Kill(Transform);
        Transform.LocalScale = new(Depth, Depth, 1);
        Transform.TweenScale(1, Seconds).Ease(EaseKind.OutBack);
    }

    /// <summary>A finger takes it up, perhaps on its way back to its plate.</summary>
    public void PickUp()
    {
        Tween.Kill(this);
        Lift();
    }

    /// <summary>Rises, in the finger or to meet the one there. Who still glides back goes on: else he would stay beside his plate.</summary>
    public void Lift()
    {
        const float Height = 1.2f;
        const float Seconds = 0.1f;

        Tween.Kill(Transform);
        Transform.TweenScale(Height, Seconds);
    }

    /// <summary>Back to its plate, in front of those whom it passes.</summary>
    public void GlideTo(Vector3 place)
    {
        const float Seconds = 0.15f;

        // Not a tween of the transform: those end as soon as the next one is picked up and the others grow.
        MoveToTop(shouldBeOnTopOfOtherUnits: true);
        Tween.To(() => Position, value => Position = value, place, Seconds)
            .On(this)
            .OnComplete(() => MoveToTop(shouldBeOnTopOfOtherUnits: false));
    }

    /// <summary>The one in the finger could be dropped here. Who had risen for him comes down first: a breath goes back to where it began.</summary>
    public void Invite()
    {
        const float Seconds = 0.1f;

        Tween.Kill(Transform);
        Transform.TweenScale(1, Seconds).OnComplete(Transform.HighlightLoop);
    }

    /// <summary>Neither held nor waited for any more.</summary>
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
            // The shot is shown as soon as its target is.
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
