using System.Numerics;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Simulation;
using TargetId = Quorvel.ItemAnimation.TargetId;

namespace Quorvel.Battle;

/// <summary>The log tags of what is seen of a battle.</summary>
public enum BattleFeature
{
    BattleFeature_Visuals = 0,
}

/// <summary>What the player sees of one entity of the battle.</summary>
public abstract class EntityView : MultiVisualizationView
{
    /// <summary>Effects on this entity hang there.</summary>
    [Authored] protected Transform effectsParent = null!;

    /// <summary>Pests of one path do not walk in single file.</summary>
    [Authored] protected bool useRandomOffset;

    /// <summary>The most to each side.</summary>
    [Authored] protected Vector2 randomOffsetValues;

    readonly Dictionary<VisualEffect, VisualEffectView> effects = [];
    readonly List<VisualEffect> leaving = [];
    uint createdAt;
    Vector3 randomOffset;
    Manual? manualAnimation;
    AbstractItemAnimationContainer? manualAnimationOf;

    public EntityId EntityId { get; private set; }
    public string EntityDefinitionId { get; private set; } = "";
    public virtual TargetId TargetId => default;

    /// <summary>What shots at this entity fly to.</summary>
    public virtual TargetItem? AttachedTargetItem => null;

    /// <summary>The pass of the presenter in which the entity was still the one that is shown.</summary>
    internal int CurrentInPass { get; set; }

    /// <summary>The step of the present look at which it waits for the end of its entity.</summary>
    public Manual? ManualAnimation
    {
        get
        {
            // Asked for in every frame.
            if (manualAnimationOf != CurrentItemAnimationContainer)
                (manualAnimationOf, manualAnimation) = (CurrentItemAnimationContainer, CurrentItemAnimationContainer?.Animation.GetFirst<Manual>());
            return manualAnimation;
        }
    }

    public bool HasRunningManualAnimation => ManualAnimation is { Active: true, IsPlaying: true };

    /// <summary>Where the entity is; it may be drawn a little beside that.</summary>
    public Vector3 Position
    {
        get => Transform.Position - randomOffset;
        set
        {
            if (HasRunningManualAnimation)
                ManualAnimation!.Position = value + randomOffset;
            else
                Transform.Position = value + randomOffset;
        }
    }

    public virtual bool IsViewForEntity(IReadOnlyEntity? entity) =>
        entity is not null && entity.EntityId == EntityId && entity.DefinitionId == EntityDefinitionId && entity.CreatedAt == createdAt;

    /// <param name="animationId">A number of the figure's animator.</param>
    public void TriggerAnimation(int animationId) => Animations.Play(CurrentAnimator, animationId);

    /// <summary>The entity is gone. The view plays its last steps, if it has some, and goes back to where it came from.</summary>
    public virtual void Release(bool releaseInstantly)
    {
        RemoveAllVisualEffects(alsoRemoveOneShotEffects: true, releaseInstantly: true);
        var manual = ManualAnimation;
        if (!(ItemAnimationContainer.ActionOnFinish == ActionOnFinish.Pool
            || (ItemAnimationContainer.ActionOnFinish == ActionOnFinish.Destroy && manual is not null)))
        {
            ItemAnimationServices.LoadManager.ReleaseInstance(Owner);
            return;
        }

        if (releaseInstantly)
        {
            ItemAnimationContainer.Stop(stopDependents: true, forceStop: true);
            manual?.SetFinished();
            return;
        }

        if (ItemAnimationContainer.IsTargetLost)
        {
            ItemAnimationContainer.Stop(stopDependents: this is ProjectileView, forceStop: false);
            return;
        }

        // What still flies here has lost its target.
        AttachedTargetItem?.TargetId = TargetId.Invalid;
        if (manual is not null)
            manual.SetFinished();
        else
            ItemAnimationContainer.Stop(stopDependents: true, forceStop: true);
    }

    protected void InitializeBaseValues(IReadOnlyEntity entity) =>
        (EntityId, EntityDefinitionId, createdAt) = (entity.EntityId, entity.DefinitionId, entity.CreatedAt);

    protected override void OnEnabled()
    {
        if (useRandomOffset)
        {
            randomOffset = new(
                Rnd.Range(-randomOffsetValues.X, randomOffsetValues.X), Rnd.Range(-randomOffsetValues.Y, randomOffsetValues.Y), 0);
        }
    }

    // ------------------------------------------------------------------ effects

    /// <summary>The living list.</summary>
    public IReadOnlyCollection<VisualEffect> GetActiveVisualEffects() => effects.Keys;

    public VisualEffectView? GetVisualEffectView(VisualEffect effect) => effects.GetValueOrDefault(effect);

    public VisualEffectView? GetFirstVisualEffectViewById(string effectId)
    {
        foreach (var (effect, view) in effects)
        {
            if (effect.EffectId == effectId)
                return view;
        }

        return null;
    }

    public VisualEffectView? AddVisualEffect(VisualEffect visualEffect, EntityView entityView)
    {
        if (effects.TryGetValue(visualEffect, out var attached))
        {
            if (!visualEffect.IsOneShotEffect)
            {
                CoreLogger.Error(
                    BattleFeature.BattleFeature_Visuals, $"Entity {EntityId} already has a visual effect with name {visualEffect.EffectId}.");
                return attached;
            }

            if (attached.OneShotRestartType == VisualEffectOneShotRestartType.Extend)
                attached.ExtendEffect();
            if (attached.OneShotRestartType != VisualEffectOneShotRestartType.Restart)
                return attached;

            RemoveVisualEffect(visualEffect, ignoreMissing: false, releaseInstantly: true);
        }

        var view = VisualEffectView.InstantiateEffect(visualEffect, entityView);
        if (view is null)
            return null;

        view.Transform.SetParent(effectsParent, keepWorldPlacement: false);
        return effects[visualEffect] = view;
    }

    protected void ArrangeVisualEffects(string layer, int order)
    {
        foreach (var view in effects.Values)
            view.Arrange(layer, order);
    }

    public void RemoveVisualEffect(VisualEffect visualEffect, bool ignoreMissing, bool releaseInstantly)
    {
        if (effects.Remove(visualEffect, out var view))
            view.Release(releaseInstantly);
        else if (!ignoreMissing)
        {
            CoreLogger.Error(
                BattleFeature.BattleFeature_Visuals, $"Entity {Name} does not have a visual effect with name {visualEffect.EffectId}.");
        }
    }

    public void RemoveAllVisualEffects(bool alsoRemoveOneShotEffects, bool releaseInstantly)
    {
        if (effects.Count == 0)
            return;

        // A released effect may report its end at once, and take itself off.
        foreach (var effect in effects.Keys)
        {
            if (alsoRemoveOneShotEffects || !effect.IsOneShotEffect)
                leaving.Add(effect);
        }

        RemoveLeaving(releaseInstantly);
    }

    /// <summary>Lets those lasting effects end that nobody wants any more.</summary>
    /// <returns>How many of the wanted ones are there.</returns>
    internal int KeepLastingEffects(ReadOnlySet<VisualEffect> wanted)
    {
        var kept = 0;
        foreach (var effect in effects.Keys)
        {
            if (effect.IsOneShotEffect)
                continue;
            if (wanted.Contains(effect))
                kept++;
            else
                leaving.Add(effect);
        }

        RemoveLeaving(releaseInstantly: false);
        return kept;
    }

    void RemoveLeaving(bool releaseInstantly)
    {
        for (var i = leaving.Count - 1; i >= 0; i--)
            RemoveVisualEffect(leaving[i], ignoreMissing: true, releaseInstantly);
        leaving.Clear();
    }
}
