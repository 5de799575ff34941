namespace Quorvel.Simulation;

public sealed class InvertValueDefinition : Definition
{
    public ValueType ValueType { get; init; }

    internal override Node CreateNode() => new InvertValueNode();
}

sealed class InvertValueNode() : ValueNode<bool>(PortId.Output)
{
    readonly Input<bool> input = new(PortId.Input);

    public override Input[] Inputs => [input];

    public override bool GetValue(BehaviorTickData context) => !input.Read(context);
}
