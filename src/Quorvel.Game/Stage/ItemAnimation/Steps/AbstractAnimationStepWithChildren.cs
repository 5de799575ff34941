using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>
/// Plays other steps. Counts how many such steps are running and waiting under each synchronisation id, so that <see cref="Synchronize"/> releases
/// all waiting containers together.
/// </summary>
public abstract class AbstractAnimationStepWithChildren : AbstractAnimationStep
{
    static readonly Dictionary<int, int> instanceCounter = [], synchronizedChildrenCounter = [];

    bool inSynchronize, inInstance;

    [Authored, AuthoredContent] public List<AbstractAnimationStep> AnimationList { get; set; } = [];

    public override IReadOnlyList<AbstractAnimationStep> Children => AnimationList;

    protected override void OnStartAnimation()
    {
        (inSynchronize, inInstance) = (false, true);
        instanceCounter[Container.SynchronizationId] = instanceCounter.GetValueOrDefault(Container.SynchronizationId) + 1;
    }

    protected override void OnStopAnimation()
    {
        foreach (var child in AnimationList) child.Stop();
        RemoveFromDicts();
    }

    public override void OnSetInactive()
    {
        base.OnSetInactive();
        RemoveFromDicts();
    }

    /// <summary>Called when a child starts to wait for the other containers.</summary>
    internal void Synchronize()
    {
        int id = Container.SynchronizationId;
        inSynchronize = true;
        synchronizedChildrenCounter[id] = synchronizedChildrenCounter.GetValueOrDefault(id) + 1;
    }

    internal bool IsSynchronizationPending
    {
        get
        {
            int id = Container.SynchronizationId;
            if (synchronizedChildrenCounter.TryGetValue(id, out int waiting))
            {
                if (waiting != instanceCounter.GetValueOrDefault(id)) return true;
                // All are waiting now. Removing the counter releases them.
                synchronizedChildrenCounter.Remove(id);
            }
            inSynchronize = false;
            return false;
        }
    }

    void RemoveFromDicts()
    {
        if (inInstance) Decrement(instanceCounter);
        if (inSynchronize) Decrement(synchronizedChildrenCounter);
        inInstance = inSynchronize = false;

        void Decrement(Dictionary<int, int> counter)
        {
            int id = Container.SynchronizationId;
            if (!counter.TryGetValue(id, out int count)) return;
            if (count > 1) counter[id] = count - 1;
            else counter.Remove(id);
        }
    }

    [OnEngineStart]
    internal static void Reset()
    {
        instanceCounter.Clear();
        synchronizedChildrenCounter.Clear();
    }
}
