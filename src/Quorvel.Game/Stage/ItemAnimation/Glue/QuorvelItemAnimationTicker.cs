using Quorvel.Engine;
using Quorvel.Ticks;

namespace Quorvel.ItemAnimation;

/// <summary>Drives the module's own list of containers from the game's tick.</summary>
sealed class QuorvelItemAnimationTicker(ITickProvider tickProvider) : ItemAnimationTicker, IInitializable
{
    public void Initialize()
    {
        ItemAnimationServices.ItemAnimationTicker = this;
        tickProvider.Subscribe(DoUpdate, TriggerType.OncePerFrame);
    }

    protected override void EnsureTicks() { }
}
