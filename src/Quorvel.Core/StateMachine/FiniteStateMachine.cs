namespace Quorvel.Core;

/// <summary>
/// A flat state machine. First add its states and transitions, then finalize it with the initial state. Triggers run synchronously,
/// and transitions of <see cref="AnyState"/> take precedence over those of the current state.
/// </summary>
public sealed class FiniteStateMachine<TState, TTrigger> : IDisposable
    where TState : notnull
    where TTrigger : notnull
{
    readonly Dictionary<TState, StateData> states = [];
    readonly StateData anyState = new(default!);
    StateData? currentState;

    public Action<TState, TTrigger> OnStateTransitionNotPossible { get; set; } = (_, _) => { };

    public bool IsFinalized { get; private set; }

    public IAnyStateData AnyState
    {
        get
        {
            RequireBuilding();
            return anyState;
        }
    }

    public IStateData AddState(TState state)
    {
        RequireBuilding();
        var data = new StateData(state);
        states.Add(state, data);
        return data;
    }

    public void Finalize(TState initialState)
    {
        RequireBuilding();
        if (!states.ContainsKey(initialState))
            throw new ArgumentException("InitialState is not registered");

        IsFinalized = true;
        ChangeState(initialState, null);
    }

    public void ExecuteTrigger(TTrigger trigger)
    {
        if (currentState is null)
            throw new InvalidOperationException("State machine is not finalized.");

        if (anyState.Transitions.TryGetValue(trigger, out var transition) || currentState.Transitions.TryGetValue(trigger, out transition))
            ChangeState(transition.TargetState, transition.TransitionAction);
        else
            OnStateTransitionNotPossible(currentState.State, trigger);
    }

    /// <summary>Removes all states, so that the machine can be built again. The transitions of <see cref="AnyState"/> are kept.</summary>
    public void Dispose()
    {
        states.Clear();
        IsFinalized = false;
        currentState = null;
    }

    void ChangeState(TState target, Action? transitionAction)
    {
        currentState?.ExitAction?.Invoke();
        transitionAction?.Invoke();
        currentState = states[target];
        currentState.EntryAction?.Invoke();
    }

    void RequireBuilding()
    {
        if (IsFinalized)
            throw new InvalidOperationException("State machine was already finalized.");
    }

    public interface IAnyStateData
    {
        IAnyStateData AddTransition(TState targetState, TTrigger trigger, Action? transitionAction = null);
    }

    public interface IStateData
    {
        IStateData OnEntryAction(Action action);
        IStateData OnExitAction(Action action);
        IStateData AddTransition(TState targetState, TTrigger trigger, Action? transitionAction = null);
    }

    readonly record struct TransitionData(TState TargetState, Action? TransitionAction);

    sealed class StateData(TState state) : IStateData, IAnyStateData
    {
        public TState State { get; } = state;
        public Dictionary<TTrigger, TransitionData> Transitions { get; } = [];
        public Action? EntryAction { get; private set; }
        public Action? ExitAction { get; private set; }

        public IStateData OnEntryAction(Action action)
        {
            EntryAction = action;
            return this;
        }

        public IStateData OnExitAction(Action action)
        {
            ExitAction = action;
            return this;
        }

        public IStateData AddTransition(TState targetState, TTrigger trigger, Action? transitionAction = null)
        {
            Transitions.Add(trigger, new TransitionData(targetState, transitionAction));
            return this;
        }

        IAnyStateData IAnyStateData.AddTransition(TState targetState, TTrigger trigger, Action? transitionAction)
        {
            AddTransition(targetState, trigger, transitionAction);
            return this;
        }
    }
}
