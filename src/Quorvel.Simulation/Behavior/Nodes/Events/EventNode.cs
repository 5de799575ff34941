namespace Quorvel.Simulation;

/// <summary>Subscribes to an event of the battle. Once it was raised, the targets run in the graph's next tick. The node stays active permanently.</summary>
/// <typeparam name="THandler">The delegate type of the event.</typeparam>
/// <typeparam name="TValue">The type of the value that the node keeps from the latest event for other nodes to read.</typeparam>
abstract class EventNode<THandler, TValue>(params PortId[] outputs) : ControlNode(outputs) where THandler : Delegate
{
    /// <summary>Called once per instance of the behaviour.</summary>
    protected abstract THandler CreateHandler(BehaviorTickData context, State state);

    /// <summary>Called in every tick, because subscriptions last for one tick.</summary>
    protected abstract void Subscribe(BehaviorTickData context, THandler handler);

    /// <summary>Called after the targets have run.</summary>
    protected virtual void Cleanup(State state)
    {
    }

    protected State GetState(BehaviorTickData context) => GetState<State>(context);

    protected sealed override void Tick(BehaviorTickData context)
    {
        var state = GetState(context);
        var isTriggered = state.IsTriggered;
        state.IsTriggered = false;
        Subscribe(context, state.Handler ??= CreateHandler(context, state));
        try
        {
            if (isTriggered)
                TickTargets(context);
            TickSelfNextFrame(context);
        }
        finally
        {
            Cleanup(state);
        }
    }

    protected sealed class State : NodeState
    {
        public bool IsTriggered { get; set; }
        public TValue? Value { get; set; }

        // Bound to this instance of the state, so a copy creates its own.
        [Transient]
        public THandler? Handler { get; set; }

        public void Trigger() => IsTriggered = true;

        public void Trigger(TValue value)
        {
            Value = value;
            IsTriggered = true;
        }

        public override NodeState Copy() => new State { IsTriggered = IsTriggered, Value = Value };
    }
}

/// <summary>Subscribes to an event of a player. Battles without an opponent have no events of the other player.</summary>
abstract class PlayerEventNode<THandler, TValue>(PlayerType playerType, params PortId[] outputs)
    : EventNode<THandler, TValue>(outputs) where THandler : Delegate
{
    protected abstract void Subscribe(PlayerEntity player, THandler handler);

    protected sealed override void Subscribe(BehaviorTickData context, THandler handler)
    {
        if (context.GetPlayer(playerType) is { } player)
            Subscribe(player, handler);
    }
}

/// <summary>The value type of events without a value.</summary>
readonly struct Nothing;
