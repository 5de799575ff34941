using System.Globalization;
using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>One tick as views, the bot, the tutorial and the cheats read it.</summary>
public interface IReadOnlySimulationFrame
{
    uint Tick { get; }
    IReadOnlyList<IReadOnlyPlayerAction> Actions { get; }
    IReadOnlySimulationState State { get; }
}

/// <summary>One tick of a battle: the state at its start and the actions to execute in it, always in order.</summary>
public sealed class SimulationFrame : IReadOnlySimulationFrame, ICopyable<SimulationFrame>, ICopyable<IReadOnlySimulationFrame>
{
    static readonly List<PlayerAction> NoActions = [];

    // Made with the first: in most ticks nobody commands anything.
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

    /// <summary>Queues an action of this tick. One that does not belong here, or that the wave phase forbids, is logged and dropped.</summary>
    /// <param name="mayHaveAnotherPast">
    /// The phase is not asked yet: a late action may still change what this frame believes. <see cref="DropForbiddenActions"/> does it when
    /// the tick is played.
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

    /// <summary>Leaves out what the phase at the start of this tick does not take.</summary>
    internal void DropForbiddenActions()
    {
        for (var i = actions.Count - 1; i >= 0; i--)
        {
            if (!actions[i].IsAllowedInCurrentPhase(this))
                actions.RemoveAt(i);
        }
    }

    /// <summary>
    /// Calls the handler for every queued action of that class, in order. Systems keep the handler in a field: a method group
    /// would be a new object in every tick.
    /// </summary>
    public void ForEachAction<T>(Action<SimulationFrame, T> handler) where T : PlayerAction
    {
        for (var i = 0; i < actions.Count; i++)
        {
            if (actions[i] is T action)
                handler(this, action);
        }
    }

    /// <summary>Becomes the next tick, in a battle that never goes back to this one.</summary>
    public void MoveOn()
    {
        Tick++;
        actions = NoActions;
    }

    /// <summary>Gives the frame another past. What was queued for it since then is recorded there again.</summary>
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
