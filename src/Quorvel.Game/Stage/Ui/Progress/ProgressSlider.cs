using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Ticks;

namespace Quorvel.Ui;

/// <summary>Shows the elapsed part of a time span.</summary>
public sealed class ProgressSlider : Component
{
    [Authored(From = Search.Self)] Slider slider = null!;
    ITickProvider ticks = null!;
    IDateTimeProvider clock = null!;
    DateTime startTime;
    TimeSpan duration;

    [Inject]
    internal void Inject(ITickProvider tickProvider, IDateTimeProvider dateTimeProvider) => (ticks, clock) = (tickProvider, dateTimeProvider);

    public void Show(DateTime start, DateTime completion)
    {
        (startTime, duration) = (start, completion - start);
        slider.Owner.SetActive(true);
        ticks.Subscribe(UpdateProgress, TriggerType.OncePerFrame);
        UpdateProgress(0);
    }

    void UpdateProgress(float deltaTime) =>
        slider.Value = duration <= TimeSpan.Zero ? 1 : Math.Clamp((float)((clock.UtcNow - startTime) / duration), 0, 1);

    public void Hide()
    {
        slider.Owner.SetActive(false);
        ticks.Unsubscribe(UpdateProgress, TriggerType.OncePerFrame);
    }

    protected override void OnDestroyed() => ticks?.Unsubscribe(UpdateProgress, TriggerType.OncePerFrame);
}
