using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Simulation;

namespace Quorvel.Content;

/// <summary>One graph while it is written: steps follow each other from the start on, and values flow into them.</summary>
/// <param name="isPassive">Runs on while its entity is stunned or petrified.</param>
sealed class Graph(bool isPassive = false)
{
    public Step Start { get; } = new(new StartDefinition());

    /// <summary>The stored form. Nodes are numbered as they are come upon: nobody else needs their numbers.</summary>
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

            // Each link comes before those of the node it leads to: the links of one node keep their order, and that is what counts.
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

/// <summary>A node with what flows into it.</summary>
class Node(Definition definition)
{
    public Definition Definition => definition;
    public List<(PortId Port, Value Value)> Inputs { get; } = [];
    public List<(PortId Port, Step Next)> NextSteps { get; } = [];

    public Value this[PortId port] => new(this, port);
}

/// <summary>A node that acts when control comes to it.</summary>
sealed class Step(Definition definition) : Node(definition)
{
    /// <summary>Gives the next step, so that a chain reads like a sentence and may end where it began.</summary>
    public Step Then(Step next) => Lead(PortId.Control, next);

    /// <summary>Where a question leads when its answer is no.</summary>
    public Step Else(Step next) => Lead(PortId.ControlFalse, next);

    /// <summary>What a loop does for each of its entities.</summary>
    public Step Each(Step next) => Lead(PortId.IterationControl, next);

    /// <summary>Leaves out what is null: there the node does what it does without a link.</summary>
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

/// <summary>What leaves a node through one of its ports. Plain numbers and texts become nodes by themselves.</summary>
readonly record struct Value(Node Node, PortId Port)
{
    public static implicit operator Value(float value) => Constant(new() { Type = Simulation.ValueType.Fix64, ValueFix = (Fix64)value });
    public static implicit operator Value(int value) => Constant(new() { Type = Simulation.ValueType.Integer, ValueInt = value });
    public static implicit operator Value(bool value) => Constant(new() { Type = Simulation.ValueType.Boolean, ValueBool = value });
    public static implicit operator Value(string value) => Constant(new() { Type = Simulation.ValueType.String, ValueString = value });

    public static Value operator +(Value a, Value b) => Calculate(OperationType.Addition, a, b);
    public static Value operator -(Value a, Value b) => Calculate(OperationType.Subtraction, a, b);
    public static Value operator *(Value a, Value b) => Calculate(OperationType.Multiplication, a, b);

    /// <summary>A node that only answers.</summary>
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
