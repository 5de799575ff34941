using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>Registers the module's own services. Place it on the first object of scenes that run without the game.</summary>
sealed class StandaloneItemAnimation : Component
{
    protected override void OnCreated() => Register();

    internal static void Register()
    {
        ItemAnimationServices.ItemAnimationTicker = new ItemAnimationTicker();
        ItemAnimationServices.ItemAnimationMessageHub = new ItemAnimationMessageHub();
        ItemAnimationServices.LoadManager = new LoadManager();
        ItemAnimationServices.Logger = new Logger();
    }
}
