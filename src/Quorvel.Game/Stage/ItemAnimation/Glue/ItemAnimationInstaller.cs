using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>Puts the game's services into the slots of the module, and lets the game take from its pool.</summary>
public sealed class ItemAnimationInstaller : Installer
{
    public override void InstallBindings(Binder b)
    {
        // Nobody asks for them: they register themselves. The loader comes first, since the pool is emptied through it.
        b.Bind<IInitializable>().To<QuorvelLoadManager>().Eager();
        b.Bind<IInitializable>().To<QuorvelItemAnimationTicker>().Eager();
        b.Bind<IInitializable>().To<QuorvelItemAnimationMessageHub>().Eager();
        b.Bind<IInitializable>().To<QuorvelItemAnimationLogger>().Eager();
        b.Bind<IItemAnimationObjectPool>().FromInstance(ItemAnimationObjectPool.Instance);
    }
}
