namespace Quorvel.Simulation;

/// <summary>The base health that the current wave sets for monsters from the players' queues.</summary>
public sealed class GetMonsterBaseHealthDefinition : Definition
{
    internal override Node CreateNode() => new GetMonsterBaseHealthNode();
}

sealed class GetMonsterBaseHealthNode() : ValueNode<int>(PortId.Health)
{
    public override int GetValue(BehaviorTickData context) => context.State.GetSystemState<WaveSystemState>().MonsterBaseHealth;
}
