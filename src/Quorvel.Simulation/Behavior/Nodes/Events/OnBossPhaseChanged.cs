namespace Quorvel.Simulation;

/// <summary>Triggered when a boss phase begins or ends.</summary>
public sealed class OnBossPhaseChangedDefinition : Definition
{
    internal override Node CreateNode() => new OnBossPhaseChangedNode();
}

sealed class OnBossPhaseChangedNode : EventNode<Action<WavePhaseType, WavePhaseType>, Nothing>
{
    protected override Action<WavePhaseType, WavePhaseType> CreateHandler(BehaviorTickData context, State state) => (current, previous) =>
    {
        if (current == WavePhaseType.BossMonster || previous == WavePhaseType.BossMonster)
            state.Trigger();
    };

    protected override void Subscribe(BehaviorTickData context, Action<WavePhaseType, WavePhaseType> handler) =>
        context.State.GetSystemState<WaveSystemState>().OnWavePhaseChanged += handler;
}
