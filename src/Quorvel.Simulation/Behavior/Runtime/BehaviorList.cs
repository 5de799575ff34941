using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>The behaviours of one id on one entity, in the order in which they came.</summary>
public sealed class BehaviorList : ICopyable<BehaviorList>
{
    readonly List<Behavior> behaviors;

    public BehaviorList(int capacity) => behaviors = new List<Behavior>(capacity);

    public BehaviorList(IEnumerable<Behavior> behaviors) => this.behaviors = [.. behaviors];

    public int Count => behaviors.Count;
    public bool IsEmpty => behaviors.Count == 0;

    /// <summary>Also true without any behaviour.</summary>
    public bool DestroyBehaviorFinished
    {
        get
        {
            foreach (var behavior in behaviors)
            {
                if (!behavior.DestroyBehaviorFinished)
                    return false;
            }

            return true;
        }
    }

    public Behavior this[int index] => behaviors[index];

    public List<Behavior>.Enumerator GetEnumerator() => behaviors.GetEnumerator();

    /// <summary>Takes the behaviours themselves, not copies.</summary>
    public void AddBehaviors(BehaviorList other) => behaviors.AddRange(other.behaviors);

    public void RemoveBehavior(string behaviorId) => behaviors.RemoveAll(behavior => behavior.Id == behaviorId);

    public void RemoveBehavior(Behavior behavior) => behaviors.Remove(behavior);

    public void SetEntityData(EntityData? entityData)
    {
        foreach (var behavior in behaviors)
            behavior.EntityData = entityData;
    }

    /// <summary>Only for behaviours that act with that very record.</summary>
    public void ReplaceEntityData(EntityData present, EntityData replacement)
    {
        foreach (var behavior in behaviors)
        {
            if (behavior.EntityData == present)
                behavior.EntityData = replacement;
        }
    }

    /// <summary>Only for behaviours that act for this very unit: what others put here acts for them.</summary>
    public void UpdateUnitEntityData(UnitEntityData unitEntityData)
    {
        foreach (var behavior in behaviors)
        {
            if (behavior.EntityData is UnitEntityData present && present.EntityId == unitEntityData.EntityId)
                behavior.EntityData = unitEntityData;
        }
    }

    public void InitDestroyBehaviors()
    {
        foreach (var behavior in behaviors)
            behavior.InitDestroyBehavior();
    }

    public BehaviorList Copy()
    {
        var copy = new BehaviorList(behaviors.Count);
        foreach (var behavior in behaviors)
            copy.behaviors.Add(behavior.Copy());
        return copy;
    }
}
