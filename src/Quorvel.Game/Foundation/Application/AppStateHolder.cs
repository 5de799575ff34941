using Quorvel.Engine;

namespace Quorvel.Application;

public enum InitializationState
{
    None = 0,
    InitializingAssetSystem = 1,
    Initialized = 2,
}

/// <summary>How far the process has come; reloads do not take it back.</summary>
public static class AppStateHolder
{
    public static InitializationState State { get; internal set; }

    [OnEngineStart]
    internal static void Initialize() => State = InitializationState.None;
}
