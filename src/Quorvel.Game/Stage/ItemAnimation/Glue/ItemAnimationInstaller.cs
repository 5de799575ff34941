using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>Registers the game's services with the module, and binds the module's pool.</summary>
public sealed class ItemAnimationInstaller : Installer
{
    public override void InstallBindings(Binder b)
    {
        // Eager, because they register themselves and nothing injects them. The load manager comes first: the pool is cleared through it.
        b.Bind<IInitializable>().To<QuorvelLoadManager>().Eager();
        b.Bind<IInitializable>().To<QuorvelItemAnimationTicker>().Eager();
        b.Bind<IInitializable>().To<QuorvelItemAnimationMessageHub>().Eager();
        b.Bind<IInitializable>().To<QuorvelItemAnimationLogger>().Eager();
        b.Bind<IItemAnimationObjectPool>().FromInstance(ItemAnimationObjectPool.Instance);
    }
}
