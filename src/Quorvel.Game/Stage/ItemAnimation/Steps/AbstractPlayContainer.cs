using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>Plays one of several containers that hang below.</summary>
public abstract class AbstractPlayContainer : AbstractAnimationStep
{
    public enum TransformSettings
    {
        None = 0,

        /// <summary>Each begins where the template has it.</summary>
        RestoreDefaultTransform = 1,

        /// <summary>The child's steps move what this step moves.</summary>
        UseThisTransformForChildren = 2,
    }

    readonly Dictionary<AbstractItemAnimationContainer, Transformation> defaultTransformations = [];

    [Authored] public bool WaitForFinish { get; set; }

    /// <summary>Off: it only stops what plays, and shows the current one.</summary>
    [Authored] public bool Start { get; set; } = true;
    [Authored] public TransformSettings ChildTransformHandling { get; set; } = TransformSettings.UseThisTransformForChildren;

    public abstract AbstractItemAnimationContainer? CurrentContainer { get; }
    public abstract IReadOnlyList<AbstractItemAnimationContainer> Containers { get; }

    public override bool HasDependents => true;

    public override TargetId TargetId
    {
        get => base.TargetId;
        set
        {
            base.TargetId = value;
            PassTargetId(value);
        }
    }

    void PassTargetId(TargetId id)
    {
        for (int i = 0; i < Containers.Count; i++) Containers[i].TargetId = id;
    }

    public override void OnSetActive(AbstractItemAnimationContainer container, TargetId targetId, int order)
    {
        base.OnSetActive(container, targetId, order);
        SetChildActiveness();
        bool remembers = ChildTransformHandling == TransformSettings.RestoreDefaultTransform && defaultTransformations.Count == 0;
        for (int i = 0; i < Containers.Count; i++)
        {
            var child = Containers[i];
            if (remembers) defaultTransformations[child] = Transformation.Of(child.Owner.Transform);
            // The child belongs to this object: it must not leave for the pool on its own.
            child.ActionOnFinish = ActionOnFinish.None;
        }
        PassTargetId(targetId);
    }

    protected virtual void SetChildActiveness()
    {
        for (int i = 0; i < Containers.Count; i++) Containers[i].Owner.SetActive(Containers[i] == CurrentContainer);
    }

    protected override void OnStartAnimation()
    {
        if (CurrentContainer is not { } child) return;
        child.Stop(stopDependents: false, forceStop: false);
        if (!Start) return;
        if (ChildTransformHandling == TransformSettings.UseThisTransformForChildren) child.Transform = Transform;
        else if (ChildTransformHandling == TransformSettings.RestoreDefaultTransform)
            defaultTransformations[child].ApplyTo(child.Owner.Transform);
        child.Play();
    }

    /// <summary>Waiting takes no time: what is left belongs to the steps behind.</summary>
    protected override bool UpdateAnimation(float delta, out float rest)
    {
        rest = delta;
        return WaitForFinish && CurrentContainer is { IsPlaying: true };
    }

    public override void OnPauseDependents(bool paused) => CurrentContainer?.SetPaused(paused, pauseDependents: true);

    public override void OnStopDependents(bool forceStop)
    {
        for (int i = 0; i < Containers.Count; i++)
            if (Containers[i].IsAlive()) Containers[i].Stop(stopDependents: true, forceStop);
    }
}

/// <summary>By name. A unit's looks are such containers.</summary>
public sealed class PlayContainerByDict : AbstractPlayContainer, IAfterAuthored
{
    const string DefaultName = "default";

    // Written as two lists, name by name.
    [Authored] List<string> childContainerNames = [];
    [Authored] List<AbstractItemAnimationContainer> childContainers = [];
    Dictionary<string, AbstractItemAnimationContainer>? childContainerDict;
    string? currentContainerName;
    AbstractItemAnimationContainer? currentContainer;

    public override AbstractItemAnimationContainer? CurrentContainer => currentContainer;
    public override IReadOnlyList<AbstractItemAnimationContainer> Containers => childContainers;

    public Dictionary<string, AbstractItemAnimationContainer> ChildContainerDictionary
    {
        get => childContainerDict ??= ItemAnimationUtils.KVListsToDict(childContainerNames, childContainers);
        set
        {
            childContainerDict = value;
            ItemAnimationUtils.DictToKVLists(value, childContainerNames, childContainers);
        }
    }

    /// <summary>The name of the current one.</summary>
    /// <exception cref="ArgumentException">There is no container of that name.</exception>
    public string? ChildContainer
    {
        get => currentContainerName;
        set
        {
            if (value == currentContainerName) return;
            if (value == null || !ChildContainerDictionary.TryGetValue(value, out var next))
                throw new ArgumentException($"Attempt to set unknown container '{value}' in game object '{Container?.Owner.Name}'");
            currentContainer?.Stop(stopDependents: false, forceStop: false);
            (currentContainerName, currentContainer) = (value, next);
            SetChildActiveness();
        }
    }

    /// <summary>Lists that do not fit are a fault of the file, and told as such.</summary>
    void IAfterAuthored.OnAuthored() => _ = ChildContainerDictionary;

    public override void OnSetActive(AbstractItemAnimationContainer container, TargetId targetId, int order)
    {
        // Chosen before the first preparation shows it, so that no look flashes up and goes.
        if (currentContainer == null && childContainers.Count > 0)
        {
            string first = ChildContainerDictionary.ContainsKey(DefaultName) ? DefaultName : childContainerNames[0];
            (currentContainerName, currentContainer) = (first, ChildContainerDictionary[first]);
        }
        base.OnSetActive(container, targetId, order);
    }
}

/// <summary>By place in the list.</summary>
sealed class PlayContainerByIndex : AbstractPlayContainer
{
    int currentIndex;

    [Authored] public List<AbstractItemAnimationContainer> ChildContainers { get; set; } = [];

    public override AbstractItemAnimationContainer? CurrentContainer => ChildContainers.Count > 0 ? ChildContainers[currentIndex] : null;
    public override IReadOnlyList<AbstractItemAnimationContainer> Containers => ChildContainers;

    public int ChildContainer
    {
        get => currentIndex;
        set
        {
            if (value == currentIndex) return;
            CurrentContainer?.Stop(stopDependents: false, forceStop: false);
            currentIndex = value;
            SetChildActiveness();
        }
    }
}
