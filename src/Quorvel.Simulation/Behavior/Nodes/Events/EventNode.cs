namespace Quorvel.Simulation;

/// <summary>
/// Listens for something that happens in the battle and runs its targets when the graph has its next turn. It never leaves the active
/// nodes by itself.
/// </summary>
/// <typeparam name="THandler">What the source of the event calls.</typeparam>
/// <typeparam name="TValue">What the node keeps of the latest event for those who read it.</typeparam>
abstract class EventNode<THandler, TValue>(params PortId[] outputs) : ControlNode(outputs) where THandler : Delegate
{
    /// <summary>Made once per behaviour.</summary>
    protected abstract THandler CreateHandler(BehaviorTickData context, State state);

    /// <summary>Every source forgets its listeners at the end of the tick.</summary>
    protected abstract void Subscribe(BehaviorTickData context, THandler handler);

    /// <summary>The targets have seen the event.</summary>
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

        // Belongs to this very state: a copy makes its own.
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

/// <summary>Listens to a player. A battle without a rival has no events of the other one.</summary>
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

/// <summary>In the place of a value, for events that leave none.</summary>
readonly struct Nothing;
