namespace Quorvel.Simulation;

public sealed class CountListLengthDefinition : Definition
{
    internal override Node CreateNode() => new CountListLengthNode();
}

sealed class CountListLengthNode() : ValueNode<int>(PortId.Result), IValueProvider<object>
{
    readonly Input<List<IEntity>> list = new(PortId.InputList);

    public override Input[] Inputs => [list];

    public override int GetValue(BehaviorTickData context) => list.Read(context).Count;

    /// <summary>Allows use as the parameter of a visual effect.</summary>
    object IValueProvider<object>.GetValue(BehaviorTickData context) => GetValue(context);
}
