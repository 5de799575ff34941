using System.Numerics;
using Quorvel.Audio;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>Shows the entities of one kind.</summary>
public abstract class EntityPresenter : Component
{
    /// <summary>The target group of units and monsters. The entity's ID is the number within the group.</summary>
    public const int EntityTargetGroup = 100;

    public abstract void UpdateEntities();
    public abstract void DestroyAllViews();
    public abstract EntityView? GetEntityView(EntityId entityId);
}

/// <summary>Keeps one view per entity: created when the entity appears, and released when it is gone.</summary>
public abstract class EntityPresenter<TEntityType, TViewType> : EntityPresenter
    where TEntityType : class, IReadOnlyEntity
    where TViewType : EntityView
{
    [Inject] protected readonly SimulationController simulationController = null!;
    [Inject] protected readonly IPlayerProvider playerProvider = null!;
    [Inject] protected readonly IMessageHubService messageHubService = null!;
    [Inject] protected readonly IAudioService audioService = null!;
    [Inject] protected readonly AudioAssetCatalogue audioAssetCatalogue = null!;
    [Inject] protected readonly IBalancingDataProvider balancingDataProvider = null!;

    readonly Dictionary<EntityId, TViewType> entityViews = [];
    readonly List<TViewType> currentOutdatedViews = [];

    /// <summary>Entities whose view could not be created, and the faults already logged.</summary>
    readonly HashSet<EntityId> faceless = [];
    readonly HashSet<string> reportedFaults = [];

    /// <summary>Only increases, so that newer views are drawn in front.</summary>
    int sortOrderCounter = 1;
    int pass;

    protected abstract IReadOnlyList<TEntityType> GetEntities();

    /// <returns>Null if the view can't be created yet; the next frame tries again.</returns>
    protected abstract TViewType? InstantiateEntity(TEntityType entity);

    protected virtual void UpdateView(TEntityType entity, TViewType view) { }
    protected virtual void OnViewAdded(TEntityType entity, TViewType view) { }
    protected virtual void OnViewWillBeRemoved(TViewType view) { }

    public TViewType? GetView(EntityId entityId) => entityViews.GetValueOrDefault(entityId);
    public sealed override EntityView? GetEntityView(EntityId entityId) => GetView(entityId);
    public Dictionary<EntityId, TViewType> GetViews() => entityViews;

    public sealed override void UpdateEntities()
    {
        if (!simulationController.MatchInitialized)
            return;

        var entities = GetEntities();
        CollectOutdatedViews(entities);
        for (var i = 0; i < entities.Count; i++)
        {
            var entity = entities[i];
            if (entityViews.TryGetValue(entity.EntityId, out var view))
                UpdateView(entity, view);
            else if ((view = TryInstantiate(entity)) is null)
                continue;
            else
                Add(entity, view);
            UpdateVisualEffects(entity, view);
        }

        DestroyOutdatedViews();
    }

    /// <summary>If a view can't be created, only that one is missing.</summary>
    TViewType? TryInstantiate(TEntityType entity)
    {
        if (faceless.Contains(entity.EntityId))
            return null;
        try
        {
            return InstantiateEntity(entity);
        }
        catch (Exception exception)
        {
            faceless.Add(entity.EntityId);
            if (reportedFaults.Add(exception.Message))
                CoreLogger.Exception(LoggerGame.Game_Battle, exception);
            return null;
        }
    }

    public sealed override void DestroyAllViews()
    {
        faceless.Clear();
        foreach (var view in entityViews.Values)
        {
            view.Release(releaseInstantly: true);
            OnViewWillBeRemoved(view);
        }

        entityViews.Clear();
    }

    protected override void OnEnabled() =>
        messageHubService.Subscribe<SimulationMessages.TriggerAnimationMessage>(OnTriggerAnimation, this);

    protected override void OnDisabled() => messageHubService.UnsubscribeAll(this);

    /// <summary>Takes a view from the pool and places it in front of the existing ones.</summary>
    /// <param name="definitionId">The name of its template.</param>
    protected T InstantiateTemplate<T>(string definitionId, Vector3 position, Transform? parent, bool playAnimation) where T : EntityView
    {
        var container = ItemAnimationObjectPool.Instance.Get(definitionId, out var sceneObject);
        var view = sceneObject?.Get<T>() ?? throw new InvalidOperationException($"The template '{definitionId}' has no {typeof(T).Name}.");
        view.Position = position;
        view.MoveToTop(ref sortOrderCounter);
        if (parent is not null)
            view.Transform.SetParent(parent);
        if (playAnimation)
            container?.Play();
        return view;
    }

    void Add(TEntityType entity, TViewType view)
    {
        entityViews.Add(entity.EntityId, view);
        OnViewAdded(entity, view);
    }

    /// <summary>Outdated views stay until the end of the pass, as a merged unit takes over the rotation of the one it replaces.</summary>
    void CollectOutdatedViews(IReadOnlyList<TEntityType> entities)
    {
        pass++;
        for (var i = 0; i < entities.Count; i++)
        {
            if (entityViews.TryGetValue(entities[i].EntityId, out var view) && view.IsViewForEntity(entities[i]))
                view.CurrentInPass = pass;
        }

        foreach (var view in entityViews.Values)
        {
            if (view.CurrentInPass == pass)
                continue;
            currentOutdatedViews.Add(view);
            OnViewWillBeRemoved(view);
        }
    }

    void DestroyOutdatedViews()
    {
        foreach (var view in currentOutdatedViews)
        {
            view.Release(releaseInstantly: false);
            entityViews.Remove(view.EntityId);
        }

        currentOutdatedViews.Clear();
    }

    /// <summary>Shows the lasting effects, which exist as long as the entity has them.</summary>
    void UpdateVisualEffects(TEntityType entity, TViewType view)
    {
        var wanted = entity.VisualEffects;
        if (wanted.Count == 0)
            view.RemoveAllVisualEffects(alsoRemoveOneShotEffects: false, releaseInstantly: true);

        // Enumerating the set allocates, so only when something is missing.
        else if (view.KeepLastingEffects(wanted) < wanted.Count)
            AddVisualEffects(wanted, view);
    }

    void AddVisualEffects(ReadOnlySet<VisualEffect> wanted, TViewType view)
    {
        foreach (var effect in wanted)
        {
            if (view.GetVisualEffectView(effect) is null && effect.ShouldShowVisualEffect(playerProvider.GetOwnPlayerId()))
                view.AddVisualEffect(effect, view);
        }
    }

    void OnTriggerAnimation(SimulationMessages.TriggerAnimationMessage message) =>
        GetView(message.EntityId)?.TriggerAnimation(message.AnimationId);
}
