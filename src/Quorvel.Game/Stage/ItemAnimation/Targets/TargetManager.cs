using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>Finds enabled targets by id or group. The one registered last takes precedence.</summary>
public static class TargetManager
{
    static readonly Dictionary<long, List<TargetItem>> targetsByIdAndGroup = [];
    static readonly Dictionary<int, List<TargetItem>> targetsByGroup = [];

    /// <summary>Lists for reuse, because projectiles register and unregister their targets constantly.</summary>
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

    /// <summary>Removes the whole group: its other members are only found again once they are re-enabled.</summary>
    internal static void UnregisterTargetGroup(TargetItem target)
    {
        if (!target.TargetId.IsInvalid) targetsByGroup.Remove(target.TargetId.Group);
    }

    /// <summary>Finds the target with this id, or else the newest member of its group.</summary>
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
