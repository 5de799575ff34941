using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>Creates the behaviours of one battle.</summary>
public sealed class BehaviorFactory
{
    readonly ExecutionStack stack = new();
    readonly List<string> deadLinks = [];

    /// <summary>Links to ports that do not exist or do not accept the value. The battle ignores them, but they are always mistakes.</summary>
    public IReadOnlyList<string> DeadLinks => deadLinks;

    public List<Behavior> CreateBehaviors(IReadOnlyList<BehaviorModel> models) => [.. models.Select(CreateBehavior)];

    public Behavior CreateBehavior(BehaviorModel model)
    {
        try
        {
            return new Behavior(CreateGraph(model));
        }
        catch (Exception exception)
        {
            throw new BehaviorException($"Behavior {model.BehaviorId}: {exception.Message}", exception);
        }
    }

    BehaviorGraph CreateGraph(BehaviorModel model)
    {
        // Only linked nodes are created, in the order in which the links refer to them.
        var nodes = new OrderedDictionary<DefinitionId, Node>();
        var reads = new List<(Node Source, Node Reader)>();
        foreach (var link in model.Links)
        {
            var source = GetOrCreateNode(model, nodes, link.SourceId);
            var target = GetOrCreateNode(model, nodes, link.TargetId);
            if (!Link(source, target, link))
                deadLinks.Add($"Behavior {model.BehaviorId}: {link.SourcePortId} of {source} cannot be linked to {link.TargetPortId} of {target}.");
            else if (source is not ControlNode && target is not ControlNode)
                reads.Add((source, target));
        }

        RefuseValuesInCircles(reads);
        var start = nodes.Values.OfType<StartNode>().FirstOrDefault()
            ?? throw new InvalidOperationException("The graph needs a start node with at least one link.");
        var end = nodes.Values.OfType<OnDestroyNode>().FirstOrDefault();
        return new BehaviorGraph(
            model.BehaviorId, model.IsPassive, GetFirstNodes(start), end is null ? null : GetFirstNodes(end), nodes.Count, stack);
    }

    static Node GetOrCreateNode(BehaviorModel model, OrderedDictionary<DefinitionId, Node> nodes, DefinitionId id)
    {
        if (nodes.TryGetValue(id, out var node))
            return node;

        node = model.GetDefinition(id).CreateNode();
        node.Id = id;
        node.StateSlot = nodes.Count;
        nodes.Add(id, node);
        return node;
    }

    static bool Link(Node source, Node target, LinkData link)
    {
        if (link.TargetPortId == PortId.Control && source is ControlNode from && target is ControlNode to)
            return from.LinkControl(link.SourcePortId, to);

        return source.HasOutputs && target.Inputs.Length > 0
            && target.LinkInput(source.GetOutput(link.SourcePortId), link.TargetPortId);
    }

    /// <summary>
    /// Throws if a value depends on itself, because reading it would never end. Cycles that include control nodes are allowed, because
    /// those return stored values.
    /// </summary>
    static void RefuseValuesInCircles(List<(Node Source, Node Reader)> reads)
    {
        // Repeatedly drops links from nodes that read nothing. What remains is part of a cycle or depends on one.
        for (var count = -1; count != reads.Count;)
        {
            count = reads.Count;
            var open = reads;
            reads = open.FindAll(read => open.Exists(other => other.Reader == read.Source));
        }

        if (reads.Count > 0)
            throw new InvalidOperationException($"The value of {reads[0].Reader} depends on itself.");
    }

    // The entry node itself never runs: a behaviour starts with its targets.
    static ControlNode[] GetFirstNodes(ControlNode node) => [.. node.Targets.Distinct()];
}
