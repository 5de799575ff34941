using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>
/// Plays other steps. Counts how many such steps are running and waiting under each synchronisation id, so that <see cref="Synchronize"/> releases
/// all waiting containers together.
/// </summary>
public abstract class AbstractAnimationStepWithChildren : AbstractAnimationStep
{
    sealed class Barrier
    {
        internal int Waiting;
    }

    static readonly Dictionary<int, int> instanceCounter = [];

    /// <summary>The closed barriers. Removing one releases all steps that wait at it.</summary>
    static readonly Dictionary<int, Barrier> barriers = [];

    Barrier? barrier;
    bool inInstance;

    [Authored, AuthoredContent] public List<AbstractAnimationStep> AnimationList { get; set; } = [];

    public override IReadOnlyList<AbstractAnimationStep> Children => AnimationList;

    protected override void OnStartAnimation()
    {
        (barrier, inInstance) = (null, true);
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
        if (!barriers.TryGetValue(id, out barrier)) barriers[id] = barrier = new();
        barrier.Waiting++;
    }

    internal bool IsSynchronizationPending
    {
        get
        {
            int id = Container.SynchronizationId;
            // Another barrier under this id belongs to steps that were released before this one, and already wait again.
            if (barriers.TryGetValue(id, out var closed) && closed == barrier)
            {
                if (closed.Waiting != instanceCounter.GetValueOrDefault(id)) return true;
                barriers.Remove(id);
            }
            barrier = null;
            return false;
        }
    }

    void RemoveFromDicts()
    {
        if (!inInstance) return;
        int id = Container.SynchronizationId;
        if (instanceCounter.TryGetValue(id, out int count) && count > 1) instanceCounter[id] = count - 1;
        else instanceCounter.Remove(id);
        if (barrier != null && --barrier.Waiting == 0 && barriers.GetValueOrDefault(id) == barrier) barriers.Remove(id);
        (barrier, inInstance) = (null, false);
    }

    [OnEngineStart]
    internal static void Reset()
    {
        instanceCounter.Clear();
        barriers.Clear();
    }
}
