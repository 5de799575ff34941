using System.Globalization;

namespace Quorvel.Simulation;

public sealed class GetStringFromIntDefinition : Definition
{
    internal override Node CreateNode() => new GetStringFromIntNode();
}

sealed class GetStringFromIntNode() : ValueNode<string>(PortId.StringPort)
{
    readonly Input<int> number = new(PortId.IntPort);

    public override Input[] Inputs => [number];

    public override string GetValue(BehaviorTickData context) => number.Read(context).ToString(CultureInfo.InvariantCulture);
}
