namespace Quorvel.Simulation;

public enum AddBehaviourCondition
{
    AddOnlyIfNotExisting = 0,
    ReplaceExisting = 1,
    AddAlways = 2,
}

/// <summary>Adds another behaviour to entities. It acts on behalf of the same entity as this one (Self), of the linked data (Other) or of no entity (GameDesign).</summary>
public sealed class AddBehaviorDefinition : Definition
{
    public Target Source { get; init; }
    public AddBehaviourCondition AddBehaviourCondition { get; init; }

    internal override Node CreateNode() => new AddBehaviorNode(this);
}

sealed class AddBehaviorNode(AddBehaviorDefinition definition) : ActionNode
{
    readonly Input<IEntity?> entity = new(PortId.Entity);
    readonly Input<List<IEntity>> entities = new(PortId.Entities);
    readonly Input<EntityData?> entityData = new(PortId.EntityData);
    readonly Input<string> behaviorId = new(PortId.BehaviorId);

    public override Input[] Inputs => [entity, entities, entityData, behaviorId];

    protected override void Act(BehaviorTickData context)
    {
        // Unlike other nodes, this one handles the list before the single entity.
        var targets = context.RentList();
        if (entities.IsLinked)
            targets.AddRange(entities.Read(context));
        if (entity.Read(context, entities.IsLinked ? null : context.OwnEntity) is { } single)
            targets.Add(single);
        if (targets.Count == 0)
            return;

        var id = behaviorId.Read(context);
        foreach (var target in targets)
            AddBehavior(context, target, id);
    }

    void AddBehavior(BehaviorTickData context, IEntity target, string id)
    {
        if (definition.AddBehaviourCondition == AddBehaviourCondition.AddOnlyIfNotExisting && target.HasBehavior(id))
            return;
        if (definition.AddBehaviourCondition == AddBehaviourCondition.ReplaceExisting)
            target.RemoveBehavior(id);

        var behaviors = context.BattleDataProvider.GetBehaviors(id);
        if (GetEntityData(context) is { } data)
            behaviors.ActFor(data);
        target.AddBehaviors(id, behaviors);
    }

    EntityData? GetEntityData(BehaviorTickData context) => definition.Source switch
    {
        Target.Self => context.EntityData
            ?? throw new InvalidOperationException("The behaviour does not act for an entity, so the new one cannot act for it either."),
        Target.Other => entityData.Read(context),
        _ => null,
    };
}
