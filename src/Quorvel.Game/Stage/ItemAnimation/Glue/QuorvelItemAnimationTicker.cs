using Quorvel.Engine;
using Quorvel.Ticks;

namespace Quorvel.ItemAnimation;

/// <summary>
/// The game's tick drives the module's own list. Containers do not stand in the game's list one by one: there, one that stops and plays
/// again within a tick would be left out.
/// </summary>
sealed class QuorvelItemAnimationTicker(ITickProvider tickProvider) : ItemAnimationTicker, IInitializable
{
    public void Initialize()
    {
        ItemAnimationServices.ItemAnimationTicker = this;
        tickProvider.Subscribe(DoUpdate, TriggerType.OncePerFrame);
    }

    protected override void EnsureTicks() { }
}
