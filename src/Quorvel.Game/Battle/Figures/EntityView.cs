using System.Numerics;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Simulation;
using TargetId = Quorvel.ItemAnimation.TargetId;

namespace Quorvel.Battle;

/// <summary>Log tags for the battle's visuals.</summary>
public enum BattleFeature
{
    BattleFeature_Visuals = 0,
}

/// <summary>The view of one entity of the battle.</summary>
public abstract class EntityView : MultiVisualizationView
{
    /// <summary>Parent of the effects on this entity.</summary>
    [Authored] protected Transform effectsParent = null!;

    /// <summary>Prevents the monsters of a path from walking in single file.</summary>
    [Authored] protected bool useRandomOffset;

    /// <summary>Largest offset to each side.</summary>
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

    /// <summary>The target of projectiles aimed at this entity.</summary>
    public virtual TargetItem? AttachedTargetItem => null;

    /// <summary>The presenter's latest pass in which this view still matched its entity.</summary>
    internal int CurrentInPass { get; set; }

    /// <summary>The step at which the animation of the current visualisation waits for the end of the entity.</summary>
    public Manual? ManualAnimation
    {
        get
        {
            // Cached, as it is read in every frame.
            if (manualAnimationOf != CurrentItemAnimationContainer)
                (manualAnimationOf, manualAnimation) = (CurrentItemAnimationContainer, CurrentItemAnimationContainer?.Animation.GetFirst<Manual>());
            return manualAnimation;
        }
    }

    public bool HasRunningManualAnimation => ManualAnimation is { Active: true, IsPlaying: true };

    /// <summary>The entity's position, without the view's random offset.</summary>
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

    /// <param name="animationId">An ID from the figure's animator.</param>
    public void TriggerAnimation(int animationId) => Animations.Play(CurrentAnimator, animationId);

    /// <summary>Call when the entity is gone. Plays the view's final steps, if it has any, and then releases it.</summary>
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

        // Projectiles that are still flying here lose their target.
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

    /// <summary>Not a copy: changes with the effects.</summary>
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

        // Collected first: a released effect may finish at once, and remove itself.
        foreach (var effect in effects.Keys)
        {
            if (alsoRemoveOneShotEffects || !effect.IsOneShotEffect)
                leaving.Add(effect);
        }

        RemoveLeaving(releaseInstantly);
    }

    /// <summary>Ends the lasting effects that are no longer wanted.</summary>
    /// <returns>How many of the wanted effects exist.</returns>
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
