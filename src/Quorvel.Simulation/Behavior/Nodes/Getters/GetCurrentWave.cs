namespace Quorvel.Simulation;

/// <summary>0 until the first wave has started.</summary>
public sealed class GetCurrentWaveDefinition : Definition
{
    internal override Node CreateNode() => new GetCurrentWaveNode();
}

sealed class GetCurrentWaveNode() : ValueNode<int>(PortId.Int)
{
    public override int GetValue(BehaviorTickData context) => (int)context.State.GetCurrentWave();
}
