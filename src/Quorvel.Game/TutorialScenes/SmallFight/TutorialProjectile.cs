using Quorvel.Engine;
using Quorvel.ItemAnimation;
using TargetId = Quorvel.ItemAnimation.TargetId;

namespace Quorvel.TutorialScenes;

/// <summary>A projectile on its way to the monster that its unit aims at.</summary>
public sealed class TutorialProjectile : TutorialEntity
{
    readonly Action<TutorialProjectile> onArrived;

    public TutorialProjectile(
        string baseTemplateName, string templateName, TutorialUnit source, float duration, Transform parent, Action<TutorialProjectile> onArrived)
        : base(baseTemplateName, templateName, parent)
    {
        (SourceUnitId, this.onArrived) = (source.EntityId, onArrived);
        Entity.SpeedMultiplier = 1;
        if (EntityBase.Animation.GetFirst<FlyToTarget>() is { } flight)
            flight.Duration = duration;
        EntityBase.Owner.Transform.Position = source.View.Transform.Position;
        EntityBase.TargetId = Entity.TargetId = source.TargetMonster;
        if (EntityView.HasVisualization(source.VisualizationName))
            EntityView.CurrentVisualizationName = source.VisualizationName;
        Entity.Play();
        EntityBase.OnFinishFn = (_, _) => OnProjectileArrived();
        EntityBase.Play();
    }

    public string SourceUnitId { get; }
    public TargetId TargetId => EntityBase.TargetId;

    void OnProjectileArrived()
    {
        // Skipping the fight removes it while projectiles are still in flight.
        if (!Entity.Owner.ActiveInHierarchy || EntityView.CurrentItemAnimationContainer is not { } look)
            return;
        // Makes it burst instead of fading away.
        if (look.Animation.GetFirst<If>() is { } hits)
            hits.IsTrue = true;
        look.Animation.GetFirst<Manual>()?.SetFinished();
        onArrived(this);
    }
}
