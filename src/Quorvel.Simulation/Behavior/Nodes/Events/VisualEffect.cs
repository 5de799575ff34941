using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>Shows a visual effect, once or for as long as an entity lives. Does not influence the battle.</summary>
public sealed class VisualEffectDefinition : Definition
{
    public string VisualEffectId { get; init; } = "";
    public VisualEffectPlacement Placement { get; init; }
    public bool IsOneShot { get; init; } = true;

    /// <summary>Relative to the player whose graph shows the effect.</summary>
    public VisualEffectVisibilityType VisibleToPlayer { get; init; }

    internal override Node CreateNode() => new VisualEffectNode(this);
}

sealed class VisualEffectNode(VisualEffectDefinition definition) : ActionNode
{
    readonly TargetInputs targets = new();
    readonly Input<EntityId> sourceEntityId = new(PortId.SourceEntityId);

    // One port that accepts parameters of several types.
    readonly Input<object?> parameter = new(PortId.Parameters);
    readonly Input<Fix64> fix64Parameter = new(PortId.Parameters);
    readonly Input<EntityId> entityIdParameter = new(PortId.Parameters);

    public override Input[] Inputs => [.. targets.Inputs, sourceEntityId, parameter, fix64Parameter, entityIdParameter];

    protected override void Act(BehaviorTickData context)
    {
        if (definition.Placement == VisualEffectPlacement.GlobalPosition)
        {
            context.State.AddSimulationMessage(new SimulationMessages.VisualEffectMessage(GetEffect(context)));
            return;
        }

        foreach (var target in targets.Read(context))
        {
            var effect = GetEffect(context);
            if (definition.Placement == VisualEffectPlacement.ChildObject && !definition.IsOneShot)
                target.AddVisualEffect(effect);
            else
                context.State.AddSimulationMessage(GetMessage(context, effect, target));
        }
    }

    VisualEffect GetEffect(BehaviorTickData context)
    {
        var source = sourceEntityId.Read(context, context.OwnEntityId);
        var parameter = ReadParameter(context);
        if (parameter is null && context.Behavior.LatestEffect is { Parameter: null } latest && IsAlike(latest, context.OwnPlayerId, source))
            return latest;

        return context.Behavior.LatestEffect = new VisualEffect(
            definition.VisualEffectId,
            definition.IsOneShot,
            definition.Placement,
            VisualEffectSource.Generic,
            context.OwnPlayerId,
            source,
            definition.VisibleToPlayer,
            parameter);
    }

    // The latest effect may come from another node of the graph.
    bool IsAlike(VisualEffect effect, PlayerId sourcePlayer, EntityId source) =>
        effect.SourceEntityId == source
        && effect.SourcePlayerId == sourcePlayer
        && effect.EffectId == definition.VisualEffectId
        && effect.IsOneShotEffect == definition.IsOneShot
        && effect.Placement == definition.Placement
        && effect.VisibleToPlayer == definition.VisibleToPlayer;

    static SimulationMessages.VisualEffectMessage GetMessage(BehaviorTickData context, VisualEffect effect, IEntity target)
    {
        if (context.Behavior.LatestEffectMessage is { } latest && latest.VisualEffect == effect && latest.EntityId == target.EntityId)
            return latest;

        return context.Behavior.LatestEffectMessage = new SimulationMessages.VisualEffectMessage(effect, target.EntityId, target.EntityType);
    }

    object? ReadParameter(BehaviorTickData context)
    {
        if (parameter.IsLinked)
            return parameter.Read(context);
        if (fix64Parameter.IsLinked)
            return fix64Parameter.Read(context);
        return entityIdParameter.IsLinked ? entityIdParameter.Read(context) : null;
    }
}
