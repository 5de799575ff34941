namespace Quorvel.ItemAnimation;

/// <summary>Keeps the current look at its <see cref="Manual"/> step until this step is stopped.</summary>
sealed class KeepAliveChildManual : AbstractAnimationStep
{
    Manual? manual;

    public override bool IsIndeterminableLength => true;

    protected override void OnStartAnimation()
    {
        manual = null;
        var view = Container.Find<MultiVisualizationView>();
        if (view == null) ItemAnimationServices.Logger.LogError("multiVisualizationView is null", Container);
        else if (view.CurrentVisualization == null) ItemAnimationServices.Logger.LogError("CurrentVisualization is null", Container);
        else manual = view.CurrentItemAnimationContainer?.Animation.GetFirst<Manual>();
    }

    protected override bool UpdateAnimation(float delta, out float rest)
    {
        rest = 0;
        return true;
    }

    protected override void OnStopAnimation() => manual?.SetFinished();
}
