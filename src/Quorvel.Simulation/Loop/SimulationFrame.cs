using System.Globalization;
using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>Read access to one tick, for views, the bot, the tutorial and cheats.</summary>
public interface IReadOnlySimulationFrame
{
    uint Tick { get; }
    IReadOnlyList<IReadOnlyPlayerAction> Actions { get; }
    IReadOnlySimulationState State { get; }
}

/// <summary>One tick of a battle: the state at its start and the actions to execute in it, in execution order.</summary>
public sealed class SimulationFrame : IReadOnlySimulationFrame, ICopyable<SimulationFrame>, ICopyable<IReadOnlySimulationFrame>
{
    static readonly List<PlayerAction> NoActions = [];

    // Created with the first action, because most ticks have none.
    List<PlayerAction> actions;

    public SimulationFrame() : this(0, new SimulationState())
    {
    }

    public SimulationFrame(uint tick, SimulationState state) : this(tick, NoActions, state)
    {
    }

    public SimulationFrame(uint tick, List<PlayerAction> actions, SimulationState state)
    {
        Tick = tick;
        this.actions = actions;
        State = state;
    }

    public uint Tick { get; set; }
    public IReadOnlyList<PlayerAction> Actions => actions;
    public SimulationState State { get; private set; }

    IReadOnlyList<IReadOnlyPlayerAction> IReadOnlySimulationFrame.Actions => actions;
    IReadOnlySimulationState IReadOnlySimulationFrame.State => State;

    /// <summary>Queues an action for this tick. Logs and drops it if it belongs to another tick or the wave phase forbids it.</summary>
    /// <param name="mayHaveAnotherPast">
    /// Skips the check of the wave phase, because a late action may still change this frame's state. <see cref="DropForbiddenActions"/>
    /// then checks it when the tick runs.
    /// </param>
    public void AddAction(PlayerAction action, bool mayHaveAnotherPast = false)
    {
        if (action.Tick != Tick)
        {
            CoreLogger.Error(LoggerSimulation.Simulation_General, string.Create(
                CultureInfo.InvariantCulture,
                $"Tried adding an action that doesn't belong to the simulation frame. Tick: {action.Tick} (Expected: {Tick})."));
            return;
        }

        if (!mayHaveAnotherPast && !action.IsAllowedInCurrentPhase(this))
            return;

        if (actions == NoActions)
            actions = [];

        var index = actions.Count;
        while (index > 0 && PlayerAction.CompareForPlay(actions[index - 1], action) > 0)
            index--;
        actions.Insert(index, action);
        Record(action);
    }

    /// <summary>Removes the actions that the wave phase at the start of this tick forbids.</summary>
    internal void DropForbiddenActions()
    {
        for (var i = actions.Count - 1; i >= 0; i--)
        {
            if (!actions[i].IsAllowedInCurrentPhase(this))
                actions.RemoveAt(i);
        }
    }

    /// <summary>
    /// Calls the handler for every queued action of this type, in order. Systems cache the handler in a field, because a method group would
    /// allocate in every tick.
    /// </summary>
    public void ForEachAction<T>(Action<SimulationFrame, T> handler) where T : PlayerAction
    {
        for (var i = 0; i < actions.Count; i++)
        {
            if (actions[i] is T action)
                handler(this, action);
        }
    }

    /// <summary>Turns this frame into that of the next tick, in battles without rollback.</summary>
    public void MoveOn()
    {
        Tick++;
        actions = NoActions;
    }

    /// <summary>Replaces the state after a rollback, and records the queued actions in its statistics.</summary>
    public void SetState(SimulationState newState)
    {
        State = newState;
        foreach (var action in actions)
            Record(action);
    }

    public void OnFrameComplete() => State.OnFrameComplete();

    public SimulationFrame Copy()
    {
        if (actions.Count == 0)
            return new SimulationFrame(Tick, State.Copy());

        var copies = new List<PlayerAction>(actions.Count);
        foreach (var action in actions)
            copies.Add(action.Copy());
        return new SimulationFrame(Tick, copies, State.Copy());
    }

    IReadOnlySimulationFrame ICopyable<IReadOnlySimulationFrame>.Copy() => Copy();

    void Record(PlayerAction action) => State.BattleStats.GetStatsForPlayer(action.PlayerId).UpdateLatestActionPerTypes(action);
}
