using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>Takes instances from the pool, places and plays them, for example many flying coins for one reward.</summary>
public abstract class AbstractSpawn : AbstractAnimationStepSingleShot
{
    public enum SpawnSynchronizationIdSettings
    {
        None = 0,
        ByContainer = 1,
        Explicit = 2,

        /// <summary>Each instance gets the previous one's id plus one.</summary>
        ExplicitWithIncrement = 3,

        /// <summary>One new id for all instances of a run.</summary>
        PerSpawn = 4,
        PerSpawnInstance = 5,
    }

    readonly List<AbstractItemAnimationContainer> spawnedObjects = [];
    Vector3 currentIncrement;

    [Authored] public ParentSettings ParentSettings { get; set; }
    [Authored] public Transform? OptionalParent { get; set; }

    /// <summary>The transform to inherit from, instead of the step's own.</summary>
    [Authored] public Transform? OptionalInheritTransform { get; set; }
    [Authored] public bool InheritPosition { get; set; } = true;
    [Authored] public bool InheritRotation { get; set; } = true;
    [Authored] public bool InheritScale { get; set; }
    [Authored] public Vector3 Offset { get; set; }
    [Authored] public Vector3 OffsetRandom { get; set; }

    /// <summary>The offset of each instance from the previous one.</summary>
    [Authored] public Vector3 Increment { get; set; }
    [Authored] public SpawnSynchronizationIdSettings SynchronizationIdSetting { get; set; }
    [Authored] public int ExplicitSynchronizationId { get; set; }

    /// <summary>The target of each instance. Instances beyond the list use the step's own target.</summary>
    [Authored] public TargetId[] OptionalTargetIds { get; set; } = [];
    [Authored] public int NumInstances { get; set; } = 1;

    protected abstract object AssetKey { get; }

    public override bool HasDependents => true;

    protected override void OnStartAnimation()
    {
        spawnedObjects.Clear();
        currentIncrement = Vector3.Zero;
        int runId = SynchronizationIdSetting switch
        {
            SpawnSynchronizationIdSettings.ByContainer => Container.SynchronizationId,
            SpawnSynchronizationIdSettings.PerSpawn => Synchronization.Next,
            SpawnSynchronizationIdSettings.Explicit => ExplicitSynchronizationId,
            _ => Synchronization.Invalid
        };
        for (int i = 0; i < NumInstances; i++)
        {
            int place = i;
            int id = SynchronizationIdSetting switch
            {
                SpawnSynchronizationIdSettings.PerSpawnInstance => Synchronization.Next,
                SpawnSynchronizationIdSettings.ExplicitWithIncrement => ExplicitSynchronizationId + i,
                _ => runId
            };
            var parent = ItemAnimationUtils.GetParentTransform(Transform, ParentSettings, OptionalParent, TargetId);
            using var notOurs = ItemAnimationProfiler.Update_ReverseAuto;
            ItemAnimationObjectPool.Instance.GetAsynchronous<AbstractItemAnimationContainer>(
                AssetKey, null, (sceneObject, spawned) => OnAssetLoaded(sceneObject, spawned, parent, place, id));
        }
    }

    /// <summary>Called immediately for pooled instances, otherwise when the asset is loaded.</summary>
    void OnAssetLoaded(SceneObject sceneObject, AbstractItemAnimationContainer? spawned, Transform? parent, int index, int synchronizationId)
    {
        if (parent != null) ItemAnimationUtils.SetParentTransform(sceneObject.Transform, parent, spawned, worldPositionStays: false);
        SetTransformation(sceneObject.Transform);
        if (spawned == null) return;
        // Instances that don't return to the pool at the end leave its control now, and keep their parent.
        if (spawned.ActionOnFinish != ActionOnFinish.Pool)
            ItemAnimationObjectPool.Instance.Unhinge(AssetKey, spawned, sceneObject.Transform.Parent);
        if (!Container.IsPlaying || parent is { Owner.ActiveInHierarchy: false })
        {
            ItemAnimationObjectPool.Instance.Release(spawned, releaseImmediately: false);
            return;
        }

        spawned.TargetId = index < OptionalTargetIds.Length ? OptionalTargetIds[index] : TargetId;
        spawned.Play(synchronizationId);
        if (Container.OnTargetLost != ActionOnTargetLost.DoNothing && !TargetManager.IsTargetRegistered(TargetId))
        {
            spawned.Stop(spawned.OnTargetLost == ActionOnTargetLost.StopWithDependents, forceStop: false);
            if (spawned.ActionOnFinish is ActionOnFinish.None or ActionOnFinish.Hide)
                ItemAnimationServices.LoadManager.ReleaseInstance(spawned.Owner);
        }
        spawned.SpawnedBy = this;
        spawnedObjects.Add(spawned);
    }

    void SetTransformation(Transform t)
    {
        var from = OptionalInheritTransform ?? Transform;
        if (InheritPosition) t.Position = from.Position;
        if (InheritRotation) t.Rotation = from.Rotation;
        if (InheritScale) t.LocalScale = from.LocalScale;
        t.LocalPosition += GetEffectiveValue(Offset, OffsetRandom) + currentIncrement;
        currentIncrement += Increment;
    }

    public override void OnPauseDependents(bool paused)
    {
        foreach (var spawned in spawnedObjects)
            if (IsOurs(spawned)) spawned.SetPaused(paused, pauseDependents: true);
    }

    public override void OnStopDependents(bool forceStop)
    {
        foreach (var spawned in spawnedObjects)
            if (IsOurs(spawned)) spawned.Stop(stopDependents: true, forceStop);
    }

    /// <summary>The pool may have handed it to another user meanwhile.</summary>
    bool IsOurs(AbstractItemAnimationContainer spawned) => spawned.IsAlive() && spawned.SpawnedBy == this;
}

sealed class Spawn : AbstractSpawn
{
    [Authored] SceneObject template = null!;

    protected override object AssetKey => template;
}

sealed class SpawnByName : AbstractSpawn
{
    public enum PathOptions { NameOnly = 0, ResourcePath = 1, FullPath = 2 }

    [Authored] PathOptions pathOption = PathOptions.ResourcePath;
    [Authored] string name = "", resourcePath = "", fullPath = "";

    protected override object AssetKey => pathOption switch
    {
        PathOptions.NameOnly => name,
        PathOptions.FullPath => fullPath,
        _ => resourcePath
    };
}
