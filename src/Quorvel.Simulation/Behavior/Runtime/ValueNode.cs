namespace Quorvel.Simulation;

/// <summary>Anything that can be linked to an input.</summary>
interface IValueProvider;

/// <summary>Computes its value each time a running node reads it. Values are not cached.</summary>
interface IValueProvider<out T> : IValueProvider
{
    T GetValue(BehaviorTickData context);
}

/// <summary>A node with a single value.</summary>
abstract class ValueNode<T>(PortId output) : Node(output), IValueProvider<T>
{
    public abstract T GetValue(BehaviorTickData context);
}

sealed class StaticValue<T>(T value) : ValueNode<T>(PortId.Value)
{
    public override T GetValue(BehaviorTickData context) => value;
}
