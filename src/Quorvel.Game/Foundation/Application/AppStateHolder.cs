using Quorvel.Engine;

namespace Quorvel.Application;

public enum InitializationState
{
    None = 0,
    InitializingAssetSystem = 1,
    Initialized = 2,
}

/// <summary>How far start-up has progressed in this process; a reload doesn't reset it.</summary>
public static class AppStateHolder
{
    public static InitializationState State { get; internal set; }

    [OnEngineStart]
    internal static void Initialize() => State = InitializationState.None;
}
