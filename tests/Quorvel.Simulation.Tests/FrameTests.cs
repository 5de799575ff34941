namespace Quorvel.Simulation.Tests;

/// <summary>Frames, their actions and the simulation loop.</summary>
public class FrameTests
{
    static readonly PlayerId Own = TestBattle.Own;
    static readonly PlayerId Bot = TestBattle.Bot;

    [Fact]
    public void Actions_are_ordered_by_player_then_type_then_content()
    {
        var frame = new TestBattle().Frame;
        static UnitPosition Slot(int x, int y) => new(0, new IntVector2(x, y), false);
        var (slot, archer, mage) = (Slot(0, 0), new EntityId(1, Own), new EntityId(2, Own));
        PlayerAction[] inOrder =
        [
            new SurrenderAction(Bot, 0),
            new BuySlotBuffAction(Own, Slot(0, 1), 0),
            new BuySlotBuffAction(Own, Slot(1, 0), 0),
            new InstantMergeUnitAction(Own, 0, "a", 0, archer, Slot(0, 2)),
            new InstantMergeUnitAction(Own, 0, "a", 0, archer, Slot(1, 1)),
            new InstantMergeUnitAction(Own, 0, "a", 0, mage, slot),
            new MergeUnitsAction(Own, 0, archer, slot, mage, Slot(1, 1)),
            new MergeUnitsAction(Own, 0, archer, slot, mage, Slot(1, 2)),
            new MergeUnitsAction(Own, 0, mage, slot, archer, slot),
            new PowerUpForceSelectionAction(Own, 0, 1),
            new SellUnitAction(Own, new EntityId(9, Bot), 0),
            new SellUnitAction(Own, new EntityId(1, Own), 0),
            new SpawnUnitAction(Own, 0, "Z", slot, -1),
            new SpawnUnitAction(Own, 0, "a", Slot(2, 2), -1),
            new SpawnUnitAction(Own, 0, "a", slot, 0),
            new SpawnUnitAction(Own, 0, "a", Slot(0, 1), 0),
            new UseSpellAction(Own, 0, "spell"),
        ];

        var random = new Random(3);
        foreach (var action in inOrder.OrderBy(_ => random.Next()))
            frame.AddAction(action);

        Assert.Equal(inOrder, frame.Actions);
        var spawned = new List<string>();
        frame.ForEachAction<SpawnUnitAction>((_, action) => spawned.Add(action.UnitId));
        Assert.Equal(["Z", "a", "a", "a"], spawned);
    }

    [Fact]
    public void Actions_that_are_not_allowed_are_dropped_and_logged()
    {
        using var log = new LogRecorder();
        var battle = new TestBattle();
        battle.State.GetSystemState<WaveSystemState>().Phase = new WaveSystemWavePhase(WavePhaseType.PowerUpSelection, 210, 0);
        log.Lines.Clear();

        battle.Frame.AddAction(new SurrenderAction(Own, 5));
        battle.Frame.AddAction(new SurrenderAction(Own, 0));
        battle.Frame.AddAction(new PowerUpSelectionAction(Own, 0, 1, null));

        Assert.IsType<PowerUpSelectionAction>(Assert.Single(battle.Frame.Actions));
        Assert.Equal(
            [
                "Error Simulation_General: Tried adding an action that doesn't belong to the simulation frame. Tick: 5 (Expected: 0).",
                "Warning Simulation_System: Player OFFLINE tried executing action SurrenderAction, which is not allowed in wave PowerUpSelection",
            ],
            log.Lines);
    }

    /// <summary>In a battle between two devices, a late action may change the phase of a tick.</summary>
    [Theory]
    [InlineData(WavePhaseType.PowerUpSelection, WavePhaseType.BossMonster, 1)]
    [InlineData(WavePhaseType.BossMonster, WavePhaseType.PowerUpSelection, 0)]
    public void Actions_are_checked_against_the_phase_in_which_they_execute(WavePhaseType believed, WavePhaseType real, int played)
    {
        static SimulationState CreateState(WavePhaseType phase)
        {
            var state = new TestBattle().State;
            state.GetSystemState<WaveSystemState>().Phase = new WaveSystemWavePhase(phase, 210, 0);
            return state;
        }

        var executed = 0;
        var simulation = new BattleSimulation([new Listener(() => executed++)]);
        var frame = new SimulationFrame(0, CreateState(believed));
        frame.AddAction(new SurrenderAction(Own, 0), mayHaveAnotherPast: true);
        simulation.Tick(frame, useSimulationBuffer: true);
        Assert.Equal(1 - played, executed);

        executed = 0;
        frame.SetState(CreateState(real));
        simulation.Tick(frame, useSimulationBuffer: true);
        Assert.Equal(played, executed);
    }

    sealed class Listener(Action execute) : ISystem
    {
        public void Initialize(SimulationFrame frame)
        {
        }

        public void Tick(SimulationFrame frame) => frame.ForEachAction<SurrenderAction>((_, _) => execute());
    }

    sealed class Faulty : ISystem
    {
        public void Initialize(SimulationFrame frame) => throw new InvalidOperationException("no start");
        public void Tick(SimulationFrame frame) => throw new InvalidOperationException("no end");
    }

    sealed class Counter : ISystem
    {
        public void Initialize(SimulationFrame frame) => frame.State.LastEntityId = 100;
        public void Tick(SimulationFrame frame) => frame.State.LastEntityId++;
    }

    [Fact]
    public void Failing_systems_are_logged_and_do_not_stop_others()
    {
        using var log = new LogRecorder();
        var simulation = new BattleSimulation([new Faulty(), new Counter()]);

        var frame = simulation.CreateInitialFrame();
        var next = simulation.Tick(frame, useSimulationBuffer: true);

        Assert.Equal((100, 101), (frame.State.LastEntityId, next.LastEntityId));
        Assert.Same(frame.State, simulation.Tick(frame, useSimulationBuffer: false));
        Assert.Equal(
            [
                "Error Simulation_General: Encountered error during system initialization for: Faulty",
                "Exception Simulation_General: no start",
                "Error Simulation_General: Encountered error during system execution for: Faulty",
                "Exception Simulation_General: no end",
            ],
            log.Lines.Take(4));
    }

    [Fact]
    public void Ring_buffer_returns_only_the_latest_frames()
    {
        var buffer = new RingBuffer(Config.MaxRollBackTicks);
        Assert.Null(buffer.Get(0));
        for (var tick = 0u; tick <= 100; tick++)
            buffer.Push(new SimulationFrame(tick, new SimulationState()));

        Assert.Equal([41u, 100u], new[] { 41u, 100u }.Select(tick => buffer.Get(tick)!.Tick));
        Assert.Equal(
            "Frame at tick 40 is too old (oldest available: 41, Tick age: 2s, Max Age: 2s).",
            Assert.Throws<InvalidOperationException>(() => buffer.Get(40)).Message);
        Assert.Equal(
            "Frame at tick 101 is newer than the latest tick in the buffer (100)!",
            Assert.Throws<InvalidOperationException>(() => buffer.Get(101)).Message);
    }
}
