namespace Quorvel.Core.Tests;

public class FiniteStateMachineTests
{
    enum Door
    {
        Closed,
        Open,
        Gone,
    }

    enum Hand
    {
        Push,
        Pull,
        Smash,
    }

    readonly List<string> log = [];
    readonly FiniteStateMachine<Door, Hand> door = new();

    public FiniteStateMachineTests()
    {
        door.AnyState.AddTransition(Door.Gone, Hand.Smash, () => log.Add("crash"));
        Build();
    }

    void Build()
    {
        door.AddState(Door.Closed).OnEntryAction(() => log.Add("closed")).OnExitAction(() => log.Add("creak")).AddTransition(Door.Open, Hand.Push);
        door.AddState(Door.Open).OnEntryAction(() => log.Add("open")).AddTransition(Door.Closed, Hand.Smash);
        door.AddState(Door.Gone).OnEntryAction(() => log.Add("gone"));
    }

    [Fact]
    public void Actions_run_in_order_and_transitions_of_AnyState_take_precedence()
    {
        door.OnStateTransitionNotPossible = (state, trigger) => log.Add($"no {trigger} when {state}");

        door.Finalize(Door.Closed);
        door.ExecuteTrigger(Hand.Pull);
        door.ExecuteTrigger(Hand.Push);
        door.ExecuteTrigger(Hand.Smash);
        door.ExecuteTrigger(Hand.Smash);

        Assert.Equal(["closed", "no Pull when Closed", "creak", "open", "crash", "gone", "crash", "gone"], log);
    }

    [Fact]
    public void States_can_only_be_added_before_Finalize_and_triggers_only_run_after_it()
    {
        Assert.Equal("State machine is not finalized.", Assert.Throws<InvalidOperationException>(() => door.ExecuteTrigger(Hand.Push)).Message);
        door.Finalize(Door.Closed);
        Assert.Equal("State machine was already finalized.", Assert.Throws<InvalidOperationException>(() => door.AddState(Door.Open)).Message);

        door.Dispose();
        Assert.Throws<ArgumentException>(() => door.Finalize(Door.Open));
        Build();
        door.Finalize(Door.Open);
        door.ExecuteTrigger(Hand.Smash);
        Assert.Equal("gone", log[^1]);
    }
}
