using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>Base class of nodes that change units one by one and output the changed ones. Every run replaces the results of the previous one.</summary>
abstract class UnitChangeNode(params PortId[] outputs)
    : ActionNode([PortId.Entity, PortId.Entities, .. outputs]), IValueProvider<IEntity?>, IValueProvider<List<IEntity>>
{
    readonly Input<IEntity?> entity = new(PortId.Entity);
    readonly Input<List<IEntity>> entities = new(PortId.Entities);

    public override Input[] Inputs => [entity, entities];

    public IEntity? GetValue(BehaviorTickData context) => context.State.GetEntity(GetResults(context).EntityId, EntityType.Unit);

    List<IEntity> IValueProvider<List<IEntity>>.GetValue(BehaviorTickData context) => FindChanged(context, GetResults(context).EntityIds);

    protected virtual List<IEntity> FindChanged(BehaviorTickData context, List<EntityId> ids) => context.GetEntities(ids, EntityType.Unit);

    /// <summary>Returns the id of the changed unit or of its replacement, or <see cref="EntityId.Invalid"/> if nothing changed.</summary>
    protected abstract EntityId Change(BehaviorTickData context, UnitEntity unit);

    protected Results GetResults(BehaviorTickData context) => GetState<Results>(context);

    protected override void Act(BehaviorTickData context)
    {
        var results = GetResults(context);
        results.EntityId = EntityId.Invalid;
        results.EntityIds = [];
        results.ManaChangeAmount = Fix64.Zero;

        if (entity.Read(context, null) is { } single)
            results.EntityId = Change(context, (UnitEntity)single);
        if (!entities.IsLinked)
            return;

        foreach (var other in entities.Read(context))
        {
            var id = Change(context, (UnitEntity)other);
            if (id != EntityId.Invalid)
                results.EntityIds.Add(id);
        }
    }

    protected sealed class Results : NodeState
    {
        public EntityId EntityId { get; set; } = EntityId.Invalid;

        // Replaced in every run and never modified afterwards, so copies can share it.
        public List<EntityId> EntityIds { get; set; } = [];

        public Fix64 ManaChangeAmount { get; set; }

        public override NodeState Copy() => (NodeState)MemberwiseClone();
    }
}
