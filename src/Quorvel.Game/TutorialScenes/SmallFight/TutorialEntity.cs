using System.Numerics;
using Quorvel.Battle;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Simulation;

namespace Quorvel.TutorialScenes;

/// <summary>An entity of the small fight: a base that moves and can be touched, and on it an entity of the real battle. Both come from the pool and return to it.</summary>
public abstract class TutorialEntity
{
    readonly Dictionary<string, VisualEffect> visualEffects = [];
    readonly Transform parent;

    protected TutorialEntity(string baseTemplateName, string entityId, Transform parent)
    {
        (EntityId, this.parent) = (entityId, parent);
        EntityBase = ItemAnimationObjectPool.Instance.Get<ItemAnimationContainer>(baseTemplateName, parent)!;
        Entity = ItemAnimationObjectPool.Instance.Get<ItemAnimationContainer>(entityId, EntityBase.Owner.Transform)!;
        EntityView = Entity.Get<EntityView>()!;
    }

    /// <summary>The name of the entity's template.</summary>
    public string EntityId { get; }

    protected ItemAnimationContainer EntityBase { get; }
    protected ItemAnimationContainer Entity { get; }
    protected EntityView EntityView { get; }

    public void Pause(bool paused)
    {
        EntityBase.SetPaused(paused, pauseDependents: false);
        Entity.SetPaused(paused, pauseDependents: true);
    }

    /// <summary>The entity plays its end animation on the spot, while its base returns to the pool at once.</summary>
    public void Release()
    {
        ItemAnimationUtils.SetParentTransform(Entity.Owner.Transform, parent, Entity, worldPositionStays: true);
        EntityView.Release(releaseInstantly: false);
        EntityBase.OnFinishFn = null;
        EntityBase.Stop(stopDependents: false, forceStop: true);
    }

    public void AddVisualEffect(string effectId, bool isOneShot = false)
    {
        RemoveVisualEffect(effectId);
        var effect = new VisualEffect(
            effectId, isOneShot, VisualEffectPlacement.ChildObject, VisualEffectSource.Generic, VisualEffectVisibilityType.AllPlayers, parameter: null);
        if (!isOneShot)
            visualEffects[effectId] = effect;
        EntityView.AddVisualEffect(effect, EntityView);
    }

    public Transform? FindVisualEffect(string effectId) => EntityView.GetFirstVisualEffectViewById(effectId)?.Transform;

    public void RemoveVisualEffect(string effectId)
    {
        if (visualEffects.Remove(effectId, out var effect))
            EntityView.RemoveVisualEffect(effect, ignoreMissing: true, releaseInstantly: false);
    }
}
