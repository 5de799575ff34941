using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>The behaviours of one id on one entity, in the order in which they came.</summary>
public sealed class BehaviorList : ICopyable<BehaviorList>
{
    // Replaced when it changes, which is rare: a rollback copies every object there is, and so there is one less.
    Behavior[] behaviors;

    /// <summary>
    /// Lists of the same graphs whose entity is gone, ready for the next one: a full duel sees a shot in every tick. Null for lists
    /// that don't come back, because they are copies or were changed.
    /// </summary>
    [Transient]
    Stack<BehaviorList>? spares;

    [Transient]
    KeyValuePair<string, BehaviorList>[]? alone;

    /// <summary>Made by <see cref="ActFor"/> for these behaviours alone.</summary>
    [Transient]
    EntityData? ownRecord;

    public BehaviorList(IEnumerable<Behavior> behaviors) => this.behaviors = [.. behaviors];

    BehaviorList(BehaviorList source) => behaviors = Array.ConvertAll(source.behaviors, static behavior => behavior.Copy());

    /// <summary>Another that its entity gives back at the end of the tick.</summary>
    [Transient]
    internal BehaviorList? RemovedBefore { get; set; }

    public int Count => behaviors.Length;

    /// <summary>The behaviours at this moment, whatever comes or goes later.</summary>
    internal ReadOnlySpan<Behavior> Present => behaviors;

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

    /// <summary>What an entity keeps that has no other behaviours. Nobody writes into it, so it serves each entity after the other.</summary>
    internal KeyValuePair<string, BehaviorList>[] AloneAs(string behaviorId) =>
        alone is [{ Key: var key }] && key == behaviorId ? alone : alone = [new KeyValuePair<string, BehaviorList>(behaviorId, this)];

    /// <summary>Takes the behaviours themselves, not copies.</summary>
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

    /// <summary>On behalf of an entity, with the numbers that it has now.</summary>
    public void ActFor(EntityData source) => SetEntityData(ownRecord = source.CopyOver(ownRecord));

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

    public BehaviorList Copy() => new(this);

    /// <summary>A copy of this list, which never ran, for an entity that gives it back with <see cref="Return"/>.</summary>
    internal BehaviorList Lend()
    {
        spares ??= new Stack<BehaviorList>();
        return spares.TryPop(out var spare) ? spare : new BehaviorList(this) { spares = spares };
    }

    /// <summary>Not in a tick in which they ran: until its end, what they subscribed to may still call them.</summary>
    internal void Return()
    {
        if (spares is null)
            return;

        foreach (var behavior in behaviors)
            behavior.Reset();
        spares.Push(this);
    }

    /// <summary>
    /// For the copy of an entity: what acted with its record acts with the copy's. Records that others brought along are copied,
    /// too, since a graph may change the one it acts with.
    /// </summary>
    public BehaviorList CopyFor(EntityData ownData, EntityData copiedOwnData)
    {
        var copy = Copy();
        var (present, copied) = (ownData, copiedOwnData);
        foreach (var behavior in copy.behaviors)
        {
            if (behavior.EntityData is null)
                continue;

            // The behaviours of a list share a record as a rule.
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
