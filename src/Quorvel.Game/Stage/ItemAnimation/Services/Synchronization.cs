using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

public enum SynchronizationIdSettings { None = 0, ByContainer = 1, Explicit = 2 }

/// <summary>Ids shared by containers that wait for each other.</summary>
public static class Synchronization
{
    public const int Invalid = -1;

    /// <summary>Leaves the small numbers to ids authored in files.</summary>
    const int First = int.MaxValue / 2;

    static int counter = First;

    public static int Next => counter++;

    public static bool IsValid(int id) => id != Invalid;

    public static int GetIdBySetting(SynchronizationIdSettings setting, AbstractItemAnimationContainer container, int explicitId) => setting switch
    {
        SynchronizationIdSettings.ByContainer => container.SynchronizationId,
        SynchronizationIdSettings.Explicit => explicitId,
        _ => Invalid
    };

    [OnEngineStart]
    internal static void Reset() => counter = First;
}
