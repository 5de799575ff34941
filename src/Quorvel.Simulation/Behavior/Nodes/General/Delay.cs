using Quorvel.Core;

namespace Quorvel.Simulation;

public enum DelayType
{
    Seconds = 0,
    Ticks = 1,
}

/// <summary>Waits, then continues. It waits again each time control returns to it.</summary>
public sealed class DelayDefinition : Definition
{
    public DelayType DelayType { get; init; }

    internal override Node CreateNode() => DelayType switch
    {
        DelayType.Seconds => new SecondsDelayNode(),
        DelayType.Ticks => new TicksDelayNode(),
        _ => throw new NotSupportedException($"Cannot create DelayNode for type {DelayType}!"),
    };
}

sealed class SecondsDelayNode : ControlNode
{
    readonly Input<Fix64> delay = new(PortId.Delay);

    public override Input[] Inputs => [delay];

    protected override void Tick(BehaviorTickData context)
    {
        var countdown = GetState<SecondsDelayState>(context);
        if (!countdown.IsRunning)
            countdown.Start(delay.Read(context));

        if (!countdown.IsDue)
        {
            countdown.CountDown();
            TickSelfNextFrame(context);
            return;
        }

        for (var times = countdown.Fire(); times > 0; times--)
            TickTargets(context);
    }
}

/// <summary>
/// A countdown in seconds. If a loop restarts it in the tick after it has ended, that tick is subtracted from the next span, so the loop's
/// period is the span, rounded up to whole ticks. If it is restarted in the same tick, the period is one tick shorter.
/// </summary>
class SecondsDelayState : NodeState
{
    static readonly Fix64 OneTickInSeconds = TickUtils.TicksToSeconds(1);
    static readonly Fix64 NotRunning = Fix64.MinValue;

    Fix64 span;
    Fix64 left = NotRunning;
    Fix64 offset;

    public bool IsRunning => left != NotRunning;
    public bool IsDue => left <= Fix64.Zero;
    public Fix64 SecondsLeft => left;

    public void Start(Fix64 seconds)
    {
        span = seconds;
        left = seconds - offset;
    }

    public void CountDown() => left -= OneTickInSeconds;

    /// <summary>Ends the countdown and returns how often the span has elapsed: several times if it is shorter than a tick, once if it is 0.</summary>
    public int Fire()
    {
        var times = span == Fix64.Zero ? 1 : (int)(Fix64.Abs(left) / span) + 1;
        offset = OneTickInSeconds + left;
        left = NotRunning;
        return times;
    }

    public override NodeState Copy() => (NodeState)MemberwiseClone();
}

sealed class TicksDelayNode : ControlNode
{
    readonly Input<int> delay = new(PortId.Delay);

    public override Input[] Inputs => [delay];

    protected override void Tick(BehaviorTickData context)
    {
        var state = GetState<TicksDelayState>(context);
        if (state.TicksLeft == TicksDelayState.NotRunning)
            state.TicksLeft = delay.Read(context);

        if (state.TicksLeft != 0)
        {
            state.TicksLeft--;
            TickSelfNextFrame(context);
            return;
        }

        state.TicksLeft = TicksDelayState.NotRunning;
        TickTargets(context);
    }

    sealed class TicksDelayState : NodeState
    {
        public const int NotRunning = -1;

        public int TicksLeft { get; set; } = NotRunning;

        public override NodeState Copy() => new TicksDelayState { TicksLeft = TicksLeft };
    }
}
