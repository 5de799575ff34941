using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>Waits until the look shown at the start has finished and, if it is to be pooled or destroyed at its end, until that has happened.</summary>
sealed class WaitForChildContainer : AbstractAnimationStep
{
    AbstractItemAnimationContainer? child;
    bool childHasStopped;

    protected override void OnStartAnimation()
    {
        (child, childHasStopped) = (null, true);
        var view = Container.Find<MultiVisualizationView>();
        if (view == null) return;
        if (view.CurrentVisualization == null) ItemAnimationServices.Logger.LogError("CurrentVisualization is null", Container, dump: true);
        else if (view.CurrentItemAnimationContainer == null) ItemAnimationServices.Logger.LogError("child is null", Container, dump: true);
        else (child, childHasStopped) = (view.CurrentItemAnimationContainer, false);
    }

    protected override bool UpdateAnimation(float delta, out float rest)
    {
        rest = delta;
        if (!child.IsAlive()) return false;
        if (childHasStopped)
            return child!.ActionOnFinish switch
            {
                ActionOnFinish.Pool => !child.IsPooled,
                ActionOnFinish.Destroy => true,
                _ => false
            };
        childHasStopped = !child!.IsPlaying;
        return true;
    }
}
