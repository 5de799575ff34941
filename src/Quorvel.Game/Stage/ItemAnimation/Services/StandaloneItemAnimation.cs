using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>The first object of a scene that has no game around it: lets the module run on services of its own.</summary>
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
