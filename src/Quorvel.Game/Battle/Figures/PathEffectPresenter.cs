using System.Numerics;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Simulation;
using Quorvel.Ui;
using TargetId = Quorvel.ItemAnimation.TargetId;

namespace Quorvel.Battle;

/// <summary>Shows the effects that lie on the paths.</summary>
public sealed class PathEffectPresenter : EntityPresenter<IReadOnlyPathEffectEntity, PathEffectView>
{
    const int PathEffectTargetGroup = 200;

    static int targetIdCounter;

    [Authored] PositionProvider positionProvider = null!;

    protected override IReadOnlyList<IReadOnlyPathEffectEntity> GetEntities() => simulationController.CurrentFrame.State.PathEffects;

    protected override PathEffectView InstantiateEntity(IReadOnlyPathEffectEntity entity)
    {
        var view = InstantiateTemplate<PathEffectView>(entity.DefinitionId, GetPosition(entity), Transform, playAnimation: true);
        view.InitializeView(entity, new TargetId(PathEffectTargetGroup, targetIdCounter++));
        return view;
    }

    protected override void UpdateView(IReadOnlyPathEffectEntity entity, PathEffectView view)
    {
        if (entity.Position == view.PathPosition)
            return;
        view.Position = GetPosition(entity);
        view.PathPosition = entity.Position;
    }

    Vector3 GetPosition(IReadOnlyPathEffectEntity entity) =>
        positionProvider.GetPathPosition(entity.Position, entity.OwnerId == playerProvider.GetOwnPlayerId(), entity.PathId);
}

public class PathEffectView : EntityView
{
    [Authored] protected TargetItem targetItem = null!;

    /// <summary>The path position where it is drawn. Most effects never move.</summary>
    public Fix64 PathPosition { get; set; }

    public override TargetId TargetId => targetItem.TargetId;
    public override TargetItem AttachedTargetItem => targetItem;

    public void InitializeView(IReadOnlyPathEffectEntity entity, TargetId targetId)
    {
        InitializeBaseValues(entity);
        PathPosition = entity.Position;
        targetItem.TargetId = targetId;
        Animations.Play(CurrentAnimator, Animations.PathEffectAnimations.Idle);
    }
}
