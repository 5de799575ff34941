using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>Shows a spell flying to an entity or to a fixed position on the screen.</summary>
public sealed class TriggerSpellAnimationDefinition : Definition
{
    public string DefinitionId { get; init; } = "";
    public ItemAnimationTargetType TargetType { get; init; }
    public TargetId TargetId { get; init; }

    internal override Node CreateNode() => new TriggerSpellAnimationNode(this);
}

sealed class TriggerSpellAnimationNode(TriggerSpellAnimationDefinition definition) : ActionNode
{
    readonly Input<EntityId> entityId = new(PortId.EntityId);

    public override Input[] Inputs => [entityId];

    protected override void Act(BehaviorTickData context)
    {
        switch (definition.TargetType)
        {
            case ItemAnimationTargetType.EntityId:
                context.State.AddSimulationMessage(new SimulationMessages.TriggerSpellAnimationMessage(
                    context.OwnPlayerId, definition.DefinitionId, entityId.Read(context)));
                break;
            case ItemAnimationTargetType.TargetId:
                context.State.AddSimulationMessage(new SimulationMessages.TriggerSpellAnimationMessage(
                    context.OwnPlayerId, definition.DefinitionId, definition.TargetId));
                break;
            default:
                CoreLogger.Error(
                    LoggerSimulation.Simulation_General,
                    $"TargetType {definition.TargetType} is not supported by TriggerSpellAnimationNode.");
                break;
        }
    }
}

public enum ItemAnimationTargetType
{
    TargetId = 0,
    EntityId = 1,
}
