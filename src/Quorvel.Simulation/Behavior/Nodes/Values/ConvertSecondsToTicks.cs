using Quorvel.Core;

namespace Quorvel.Simulation;

public sealed class ConvertSecondsToTicksDefinition : Definition
{
    internal override Node CreateNode() => new ConvertSecondsToTicksNode();
}

sealed class ConvertSecondsToTicksNode() : ValueNode<uint>(PortId.Result)
{
    readonly Input<Fix64> seconds = new(PortId.Seconds);

    public override Input[] Inputs => [seconds];

    public override uint GetValue(BehaviorTickData context) => TickUtils.SecondsToTicks(seconds.Read(context));
}
