using System.Runtime.CompilerServices;
using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>A service of the module was used before it was registered.</summary>
public sealed class NotRegisteredException(string message) : Exception(message);

/// <summary>The services that the module needs. Register them before anything plays.</summary>
public static class ItemAnimationServices
{
    public static IItemAnimationTicker ItemAnimationTicker { get => Registered(field); set; } = null!;
    public static IItemAnimationMessageHub ItemAnimationMessageHub { get => Registered(field); set; } = null!;
    public static ILoadManager LoadManager { get => Registered(field); set; } = null!;
    public static ILogger Logger { get => Registered(field); set; } = null!;

    static T Registered<T>(T? service, [CallerMemberName] string slot = "") where T : class =>
        service ?? throw new NotRegisteredException($"{nameof(ItemAnimationServices)}.{slot} has not been set yet.");

    [OnEngineStart]
    internal static void Reset() =>
        (ItemAnimationTicker, ItemAnimationMessageHub, LoadManager, Logger) = (null!, null!, null!, null!);
}
