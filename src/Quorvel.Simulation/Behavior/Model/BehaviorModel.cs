using Newtonsoft.Json;
using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>A stored behaviour graph: its nodes and the links between their ports. Nodes run in the order of their links.</summary>
public sealed class BehaviorModel(string behaviorId, DefinitionId startDefinitionId)
{
    [JsonProperty("behaviorId")]
    public string BehaviorId { get; } = behaviorId;

    /// <summary>A passive graph keeps running while its entity is stunned or petrified.</summary>
    public bool IsPassive { get; set; }

    [JsonProperty(ObjectCreationHandling = ObjectCreationHandling.Replace, ItemTypeNameHandling = TypeNameHandling.Auto)]
    public List<Definition> NodeDefinitions { get; set; } = [new StartDefinition { Id = startDefinitionId }];

    public List<LinkData> Links { get; set; } = [];

    public Definition GetDefinition(DefinitionId id) =>
        NodeDefinitions.Find(definition => definition.Id == id)
        ?? throw new KeyNotFoundException($"Definition with id {id} not found.");
}

/// <summary>An edge from a port of one node to a port of another. Without a target port, it passes control.</summary>
public sealed record LinkData(DefinitionId SourceId, PortId SourcePortId, DefinitionId TargetId, PortId TargetPortId);
