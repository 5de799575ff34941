using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Simulation;

namespace Quorvel.Content;

/// <summary>A graph under construction: steps that follow each other from the start on, and the values that they receive.</summary>
/// <param name="isPassive">Whether it keeps running while its entity is stunned or petrified.</param>
sealed class Graph(bool isPassive = false)
{
    public Step Start { get; } = new(new StartDefinition());

    /// <summary>Returns the stored form. Nodes are numbered in the order in which they are reached, as nothing else needs the numbers.</summary>
    public BehaviorModel ToModel(string id)
    {
        var model = new BehaviorModel(id, new DefinitionId(1)) { IsPassive = isPassive, NodeDefinitions = [] };
        var written = new Dictionary<Node, DefinitionId>();
        Write(Start);
        return model;

        DefinitionId Write(Node node)
        {
            if (written.TryGetValue(node, out var known))
                return known;

            var number = new DefinitionId(written.Count + 1);
            written.Add(node, number);
            node.Definition.Id = number;
            model.NodeDefinitions.Add(node.Definition);

            // Each link comes before those of the node it leads to. Only the order among the links of one node matters, and that is preserved.
            foreach (var (port, value) in node.Inputs)
                model.Links.Add(new LinkData(Write(value.Node), value.Port, number, port));
            foreach (var (port, next) in node.NextSteps)
            {
                var link = model.Links.Count;
                model.Links.Insert(link, new LinkData(number, port, Write(next), PortId.Control));
            }

            return number;
        }
    }
}

/// <summary>A node with its inputs.</summary>
class Node(Definition definition)
{
    public Definition Definition => definition;
    public List<(PortId Port, Value Value)> Inputs { get; } = [];
    public List<(PortId Port, Step Next)> NextSteps { get; } = [];

    public Value this[PortId port] => new(this, port);
}

/// <summary>A node that acts when the control flow reaches it.</summary>
sealed class Step(Definition definition) : Node(definition)
{
    /// <summary>Returns the next step, so that chains are easy to read and may lead back to their beginning.</summary>
    public Step Then(Step next) => Lead(PortId.Control, next);

    /// <summary>The step that follows a condition that is false.</summary>
    public Step Else(Step next) => Lead(PortId.ControlFalse, next);

    /// <summary>The body of a loop, executed for each of its entities.</summary>
    public Step Each(Step next) => Lead(PortId.IterationControl, next);

    /// <summary>Skips null, which leaves the port unlinked: the node then uses its default.</summary>
    public Step With(PortId port, Value? value)
    {
        if (value is { } given)
            Inputs.Add((port, given));
        return this;
    }

    Step Lead(PortId port, Step next)
    {
        NextSteps.Add((port, next));
        return next;
    }
}

/// <summary>The output of one of a node's ports. Plain numbers and texts are converted to nodes implicitly.</summary>
readonly record struct Value(Node Node, PortId Port)
{
    public static implicit operator Value(float value) => Constant(new() { Type = Simulation.ValueType.Fix64, ValueFix = (Fix64)value });
    public static implicit operator Value(int value) => Constant(new() { Type = Simulation.ValueType.Integer, ValueInt = value });
    public static implicit operator Value(bool value) => Constant(new() { Type = Simulation.ValueType.Boolean, ValueBool = value });
    public static implicit operator Value(string value) => Constant(new() { Type = Simulation.ValueType.String, ValueString = value });

    public static Value operator +(Value a, Value b) => Calculate(OperationType.Addition, a, b);
    public static Value operator -(Value a, Value b) => Calculate(OperationType.Subtraction, a, b);
    public static Value operator *(Value a, Value b) => Calculate(OperationType.Multiplication, a, b);

    /// <summary>Creates a node that only provides a value.</summary>
    public static Value Of(Definition definition, PortId port, params ReadOnlySpan<(PortId Port, Value? Value)> inputs)
    {
        var node = new Node(definition);
        foreach (var (input, value) in inputs)
        {
            if (value is { } given)
                node.Inputs.Add((input, given));
        }

        return node[port];
    }

    static Value Constant(ValueDefinition definition) => Of(definition, PortId.Value);

    static Value Calculate(OperationType operation, Value a, Value b) =>
        Of(new MathOperationDefinition { OperationType = operation }, PortId.Result, (PortId.OperandA, a), (PortId.OperandB, b));
}
