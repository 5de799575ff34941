using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>Places an effect with its own graph on a path. It acts on behalf of the same entity as this behaviour.</summary>
public sealed class SpawnPathEffectDefinition : Definition
{
    /// <summary>The id of the effect and of its graph.</summary>
    public string DefinitionId { get; init; } = "";

    internal override Node CreateNode() => new SpawnPathEffectNode(DefinitionId);
}

sealed class SpawnPathEffectNode(string definitionId) : ActionNode
{
    readonly Input<Fix64> position = new(PortId.Position);
    readonly Input<byte> pathId = new(PortId.PathId);

    public override Input[] Inputs => [position, pathId];

    protected override void Act(BehaviorTickData context)
    {
        var effect = EntityFactory.CreatePathEffectEntity(
            context.BattleDataProvider,
            context.State.CreateEntityId(context.OwnPlayerId),
            context.Tick,
            definitionId,
            pathId.Read(context, 0));
        effect.GetExistingComponent<RelativePositionComponent>().Value =
            position.IsLinked ? position.Read(context) : ((IReadOnlyPathEntity)context.OwnEntity).Position;
        if (context.EntityData is { } data)
            effect.SetBehaviorEntityData(data.Copy());
        context.State.AddEntity(effect);
    }
}
