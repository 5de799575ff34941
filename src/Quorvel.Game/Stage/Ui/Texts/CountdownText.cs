using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Ticks;

namespace Quorvel.Ui;

/// <summary>Counts down to a point in time, and calls back when it is reached.</summary>
public sealed class CountdownText : TimeText
{
    IDateTimeProvider clock = null!;
    ITickProvider ticks = null!;
    DateTime countdownFinishedAt;
    Action? onCountdownFinished;

    [Inject]
    internal void Inject(IDateTimeProvider dateTimeProvider, ITickProvider tickProvider) => (clock, ticks) = (dateTimeProvider, tickProvider);

    public void SetEndTimeAndStartCountdown(DateTime finishedAt, Action? onFinished = null)
    {
        (countdownFinishedAt, onCountdownFinished) = (finishedAt, onFinished);
        // Views may write other text to the label between two countdowns.
        ShownTime = null;
        if (finishedAt > clock.UtcNow)
            ticks.Subscribe(UpdateRemainingTime, TriggerType.OncePerFrame);
        UpdateRemainingTime(0);
    }

    void UpdateRemainingTime(float deltaTime)
    {
        var remaining = countdownFinishedAt - clock.UtcNow;
        if (remaining > TimeSpan.Zero)
        {
            SetTime(remaining);
            return;
        }
        SetTime(TimeSpan.Zero);
        ticks.Unsubscribe(UpdateRemainingTime, TriggerType.OncePerFrame);
        onCountdownFinished?.Invoke();
    }

    /// <summary>Stops the countdown without calling back.</summary>
    public void StopCountdown()
    {
        ticks?.Unsubscribe(UpdateRemainingTime, TriggerType.OncePerFrame);
        onCountdownFinished = null;
    }

    protected override void OnDisabled() => StopCountdown();
    protected override void OnDestroyed() => StopCountdown();
}
