using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

sealed class QuorvelItemAnimationLogger : Logger, IInitializable
{
    public void Initialize() => ItemAnimationServices.Logger = this;
}
