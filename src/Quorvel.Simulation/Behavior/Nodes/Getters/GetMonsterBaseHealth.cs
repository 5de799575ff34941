namespace Quorvel.Simulation;

/// <summary>The health that the running wave gives its monsters.</summary>
public sealed class GetMonsterBaseHealthDefinition : Definition
{
    internal override Node CreateNode() => new GetMonsterBaseHealthNode();
}

sealed class GetMonsterBaseHealthNode() : ValueNode<int>(PortId.Health)
{
    public override int GetValue(BehaviorTickData context) => context.State.GetSystemState<WaveSystemState>().MonsterBaseHealth;
}
