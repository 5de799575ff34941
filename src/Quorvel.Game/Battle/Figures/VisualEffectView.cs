using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>What happens if an effect is triggered again while it is playing.</summary>
public enum VisualEffectOneShotRestartType
{
    /// <summary>The effect lasts longer.</summary>
    Extend = 0,

    /// <summary>The effect restarts.</summary>
    Restart = 1,

    Ignore = 2,
}

/// <summary>An effect on a board, created from the template of the same name. Effects on all other screens use <see cref="VisualEffects.VisualEffectView"/>.</summary>
public sealed class VisualEffectView : Component
{
    /// <summary>Effects are drawn above units and monsters, but below the numbers.</summary>
    public const string OnTopLayer = "UnitOnTop";

    [Authored] Renderer[] renderers = [];

    /// <summary>A cached delegate, as every hit plays effects.</summary>
    readonly Action<AbstractItemAnimationContainer, int> onAnimationFinish;

    EntityView? entityView;
    VisualEffect visualEffect = null!;
    ItemAnimationContainer container = null!;
    Manual? manualAnimation;

    public VisualEffectView() => onAnimationFinish = OnAnimationFinish;

    [Authored] public VisualEffectOneShotRestartType OneShotRestartType { get; private set; }

    /// <summary>The entity that caused the effect.</summary>
    public EntityId SourceEntityId { get; set; }

    /// <param name="entityView">The view that shows the effect; null if it stands by itself.</param>
    /// <returns>Null if the effect has no template.</returns>
    public static VisualEffectView? InstantiateEffect(VisualEffect visualEffect, EntityView? entityView)
    {
        var container = ItemAnimationObjectPool.Instance.Get<ItemAnimationContainer>(visualEffect.EffectId, out var sceneObject);
        var view = sceneObject?.Get<VisualEffectView>();
        if (container is not null)
            view?.Init(container, visualEffect, entityView);
        return view;
    }

    public void Init(ItemAnimationContainer container, VisualEffect visualEffect, EntityView? entityView)
    {
        SourceEntityId = visualEffect.SourceEntityId;
        (this.entityView, this.visualEffect, this.container) = (entityView, visualEffect, container);
        Arrange(OnTopLayer, order: 0);
        SetOptionalParameter();

        // A pooled container still has its previous callback.
        container.OnFinishFn = visualEffect is { IsOneShotEffect: true, Placement: VisualEffectPlacement.ChildObject } ? onAnimationFinish : null;
        container.Play();
        manualAnimation = container.Animation.GetFirst<Manual>();
    }

    /// <summary>Sets the drawing order, so that an effect on one monster doesn't hide the monsters in front of it.</summary>
    public void Arrange(string layer, int order)
    {
        foreach (var renderer in renderers)
        {
            renderer.SortingOrder = order;
            if (renderer.SortingLayer != layer)
                renderer.SortingLayer = layer;
        }
    }

    public void Release(bool releaseInstantly)
    {
        if (container is not { ActionOnFinish: ActionOnFinish.Destroy or ActionOnFinish.Pool })
        {
            ItemAnimationServices.LoadManager.ReleaseInstance(Owner);
            return;
        }

        manualAnimation?.SetFinished();
        if (releaseInstantly || container.Animation.IsIndeterminableLength)
            container.Stop(stopDependents: true, forceStop: true);
    }

    /// <summary>Extends the effect by its full duration, starting now.</summary>
    public void ExtendEffect()
    {
        if (container.Animation.GetFirst<AbstractAnimationStepWithDuration>() is { } step)
            step.EffectiveDuration = step.CurrentTime + step.InitialEffectiveDuration;
        else
        {
            CoreLogger.Error(
                BattleFeature.BattleFeature_Visuals,
                $"Cannot extend the one shot visual effect on {container.Name}. Please add a step with a duration to its item animation, "
                + $"or choose another {nameof(VisualEffectOneShotRestartType)} on its template.");
        }
    }

    void SetOptionalParameter()
    {
        if (visualEffect.Parameter is not { } parameter)
            return;
        foreach (var component in Owner.Components)
        {
            if (component is not IVFXSetter setter)
                continue;
            setter.Set(parameter);
            return;
        }
    }

    void OnAnimationFinish(AbstractItemAnimationContainer finished, int synchronizationId) =>
        entityView.Alive()?.RemoveVisualEffect(visualEffect, ignoreMissing: true, releaseInstantly: false);
}
