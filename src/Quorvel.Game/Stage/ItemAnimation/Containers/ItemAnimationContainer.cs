namespace Quorvel.ItemAnimation;

/// <summary>Gets its ticks from the module's ticker as long as it plays.</summary>
public sealed class ItemAnimationContainer : AbstractItemAnimationContainer
{
    /// <summary>One for its whole life: playing takes no memory.</summary>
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
