using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>Builds the graphs of one battle.</summary>
public sealed class BehaviorFactory
{
    readonly ExecutionStack stack = new();
    readonly List<string> deadLinks = [];

    /// <summary>
    /// Links into ports that do not exist or do not take the value. The battle runs on without them, but no author means them.
    /// </summary>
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
        // Nodes come from links alone, in the order in which the links name them.
        var nodes = new OrderedDictionary<DefinitionId, Node>();
        foreach (var link in model.Links)
        {
            var source = GetOrCreateNode(model, nodes, link.SourceId);
            var target = GetOrCreateNode(model, nodes, link.TargetId);
            if (!Link(source, target, link))
                deadLinks.Add($"Behavior {model.BehaviorId}: {link.SourcePortId} of {source} leads to {link.TargetPortId} of {target}.");
        }

        var start = nodes.Values.OfType<StartNode>().FirstOrDefault()
            ?? throw new InvalidOperationException("No link leaves or enters a start node.");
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

    // The node itself never runs: a behaviour begins with what it leads to.
    static ControlNode[] GetFirstNodes(ControlNode node) => [.. node.Targets.Distinct()];
}
