using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>The behaviours of an entity with the same id, in order of addition.</summary>
public sealed class BehaviorList : ICopyable<BehaviorList>
{
    // An array that is replaced on every change, instead of a list: changes are rare, and rollback has one object less to copy.
    Behavior[] behaviors;

    /// <summary>
    /// A pool of unused lists with the same behaviours, because a duel may create a projectile in every tick. Null for copies and changed
    /// lists, which do not return to the pool.
    /// </summary>
    [Transient]
    Stack<BehaviorList>? spares;

    [Transient]
    KeyValuePair<string, BehaviorList>[]? alone;

    /// <summary>The copy created by <see cref="ActFor"/>, which only these behaviours use.</summary>
    [Transient]
    EntityData? ownRecord;

    public BehaviorList(IEnumerable<Behavior> behaviors) => this.behaviors = [.. behaviors];

    BehaviorList(BehaviorList source) => behaviors = Array.ConvertAll(source.behaviors, static behavior => behavior.Copy());

    /// <summary>The list that the entity removed before this one in the same tick.</summary>
    [Transient]
    internal BehaviorList? RemovedBefore { get; set; }

    public int Count => behaviors.Length;

    /// <summary>The current behaviours. Later additions and removals do not affect the span.</summary>
    internal ReadOnlySpan<Behavior> Present => behaviors;

    /// <summary>Also true if the list is empty.</summary>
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

    /// <summary>The behaviours of an entity that has no others. Cached and reused by the next entity, because the array is never modified.</summary>
    internal KeyValuePair<string, BehaviorList>[] AloneAs(string behaviorId) =>
        alone is [{ Key: var key }] && key == behaviorId ? alone : alone = [new KeyValuePair<string, BehaviorList>(behaviorId, this)];

    /// <summary>Adds the behaviours themselves instead of copies.</summary>
    public void AddBehaviors(BehaviorList other)
    {
        behaviors = [.. behaviors, .. other.behaviors];
        spares = null;
    }

    public void RemoveBehavior(Behavior behavior)
    {
        var index = Array.IndexOf(behaviors, behavior);
        if (index < 0)
            return;

        behaviors = [.. behaviors.AsSpan(0, index), .. behaviors.AsSpan(index + 1)];
        spares = null;
    }

    public void SetEntityData(EntityData? entityData)
    {
        foreach (var behavior in behaviors)
            behavior.EntityData = entityData;
    }

    /// <summary>Lets the behaviours act on behalf of an entity, with a copy of its current data.</summary>
    public void ActFor(EntityData source) => SetEntityData(ownRecord = source.CopyOver(ownRecord));

    /// <summary>Only affects behaviours that act on behalf of this unit, not those that other entities added to it.</summary>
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

    public BehaviorList Copy() => new(this);

    /// <summary>Returns an unused copy of this list, possibly from the pool. The entity returns it with <see cref="Return"/>.</summary>
    internal BehaviorList Lend()
    {
        spares ??= new Stack<BehaviorList>();
        return spares.TryPop(out var spare) ? spare : new BehaviorList(this) { spares = spares };
    }

    /// <summary>Returns the list to the pool. Must not be called in a tick in which it ran, because events may still call its behaviours.</summary>
    internal void Return()
    {
        if (spares is null)
            return;

        foreach (var behavior in behaviors)
            behavior.Reset();
        spares.Push(this);
    }

    /// <summary>
    /// Copies the list for a copy of its entity. Behaviours that used the entity's data then use that of the copy. Data of other entities
    /// is copied as well, because graphs may change it.
    /// </summary>
    public BehaviorList CopyFor(EntityData ownData, EntityData copiedOwnData)
    {
        var copy = Copy();
        var (present, copied) = (ownData, copiedOwnData);
        foreach (var behavior in copy.behaviors)
        {
            if (behavior.EntityData is null)
                continue;

            // The behaviours of a list usually share the same data.
            if (behavior.EntityData != present)
            {
                present = behavior.EntityData;
                copied = present == ownData ? copiedOwnData : present.Copy();
            }

            behavior.EntityData = copied;
        }

        return copy;
    }
}
