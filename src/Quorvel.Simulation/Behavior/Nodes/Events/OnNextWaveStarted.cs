namespace Quorvel.Simulation;

public sealed class OnNextWaveStartedDefinition : Definition
{
    internal override Node CreateNode() => new OnNextWaveStartedNode();
}

sealed class OnNextWaveStartedNode : EventNode<Action<uint>, Nothing>
{
    protected override Action<uint> CreateHandler(BehaviorTickData context, State state) => _ => state.Trigger();

    protected override void Subscribe(BehaviorTickData context, Action<uint> handler) =>
        context.State.GetSystemState<WaveSystemState>().OnWaveChanged += handler;
}
