namespace Quorvel.ItemAnimation;

/// <summary>Ticked by the module's ticker while it plays.</summary>
public sealed class ItemAnimationContainer : AbstractItemAnimationContainer
{
    /// <summary>Cached, so that playing doesn't allocate a delegate.</summary>
    readonly Action<float> updateAnimation;

    public ItemAnimationContainer() => updateAnimation = UpdateAnimation;

    protected override void OnPlay() => ItemAnimationServices.ItemAnimationTicker.Subscribe(updateAnimation);
    protected override void OnStop() => ItemAnimationServices.ItemAnimationTicker.Unsubscribe(updateAnimation);
    protected override void OnDestroySilent() => OnStop();

    protected override void OnAppQuit()
    {
        base.OnAppQuit();
        if (IsPlaying) OnStop();
    }

    public override void SetPaused(bool paused, bool pauseDependents)
    {
        if (paused == GetPaused()) return;
        base.SetPaused(paused, pauseDependents);
        if (!IsPlaying) return;
        if (paused) OnStop();
        else OnPlay();
    }
}
