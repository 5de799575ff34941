using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>All targets that are enabled, by id and by group. The newest of several is found first.</summary>
public static class TargetManager
{
    static readonly Dictionary<long, List<TargetItem>> targetsByIdAndGroup = [];
    static readonly Dictionary<int, List<TargetItem>> targetsByGroup = [];

    /// <summary>Shots re-register their targets all the time: their lists come back.</summary>
    static readonly Stack<List<TargetItem>> spareLists = [];

    internal static void RegisterTarget(TargetItem target) => Add(targetsByIdAndGroup, target.TargetId, target);
    internal static void RegisterTargetGroup(TargetItem target) => Add(targetsByGroup, target.TargetId.Group, target);

    static void Add<TKey>(Dictionary<TKey, List<TargetItem>> all, TKey key, TargetItem target) where TKey : notnull
    {
        if (target.TargetId.IsInvalid) return;
        if (!all.TryGetValue(key, out var list)) all[key] = list = spareLists.TryPop(out var spare) ? spare : [];
        list.Insert(0, target);
    }

    internal static void UnregisterTarget(TargetItem target)
    {
        if (target.TargetId.IsInvalid || !targetsByIdAndGroup.TryGetValue(target.TargetId, out var list)) return;
        list.Remove(target);
        if (list.Count > 0) return;
        targetsByIdAndGroup.Remove(target.TargetId);
        spareLists.Push(list);
    }

    /// <summary>The group stands or falls as a whole: its other members are found again when they are next enabled.</summary>
    internal static void UnregisterTargetGroup(TargetItem target)
    {
        if (!target.TargetId.IsInvalid) targetsByGroup.Remove(target.TargetId.Group);
    }

    /// <summary>By its id, else the newest member of its group.</summary>
    public static TargetItem? FindTarget(TargetId id)
    {
        if (id.IsInvalid) return null;
        if (targetsByIdAndGroup.TryGetValue(id, out var list) || targetsByGroup.TryGetValue(id.Group, out list)) return list[0];
        return null;
    }

    public static bool IsTargetRegistered(TargetId id) => !id.IsInvalid && targetsByIdAndGroup.ContainsKey(id);
    public static bool IsTargetGroupRegistered(TargetId id) => !id.IsInvalid && targetsByGroup.ContainsKey(id.Group);
    public static bool IsTargetOrGroupRegistered(TargetId id) => IsTargetRegistered(id) || IsTargetGroupRegistered(id);

    [OnEngineStart]
    internal static void Reset()
    {
        targetsByIdAndGroup.Clear();
        targetsByGroup.Clear();
    }
}
