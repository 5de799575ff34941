using System.Numerics;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>A projectile. It follows a moving target.</summary>
public class ProjectileView : EntityView
{
    /// <summary>For each visualisation, the step that decides whether hit effects are shown.</summary>
    List<If>? triggerHitEffectsIfSteps;
    Vector3 sourcePosition;
    EntityId sourceEntityId;
    Transform targetTransform = null!;
    EntityId targetEntityId;
    Fix64 targetPosition;
    float relativePosition;

    public bool HasReachedTarget => Maths.Approximately(relativePosition, 1);

    public void InitializeView(IReadOnlyProjectileEntity entity, Vector3 source, Transform target, string visualizationName)
    {
        InitializeBaseValues(entity);
        (sourcePosition, sourceEntityId, targetTransform) = (source, entity.SourceEntityId, target);
        (targetEntityId, targetPosition) = (entity.TargetEntityId, entity.TargetPosition);
        ItemAnimationContainer.Play();
        UpdatePosition(entity.Position);
        if (HasVisualization(visualizationName))
            CurrentVisualizationName = visualizationName;
    }

    public override bool IsViewForEntity(IReadOnlyEntity? entity) =>
        base.IsViewForEntity(entity)
        && entity is IReadOnlyProjectileEntity shot
        && shot.SourceEntityId == sourceEntityId
        && (shot.AttackTargetType == AttackTargetType.PathPosition
            ? shot.TargetPosition == targetPosition
            : shot.TargetEntityId == targetEntityId);

    /// <param name="position">From 0 (the source) to 1 (the target).</param>
    public void UpdatePosition(Fix64 position)
    {
        relativePosition = (float)position;
        Position = Vector3.Lerp(sourcePosition, targetTransform.Position, Math.Clamp(relativePosition, 0, 1));
    }

    public void TriggerHitEffects()
    {
        foreach (var step in triggerHitEffectsIfSteps ??= FindTriggerHitEffectIfSteps())
            step.IsTrue = true;
    }

    List<If> FindTriggerHitEffectIfSteps() =>
        [.. VisualizationViews.Select(view => view.ItemAnimationContainer.Animation.GetFirst<If>()).OfType<If>()];
}
