namespace Quorvel.Simulation;

/// <summary>
/// The two ports of nodes that act on one entity and on a list of them: first the one, if it is there, then the others in order.
/// </summary>
sealed class TargetInputs(PortId entityPort = PortId.Entity, PortId entitiesPort = PortId.Entities)
{
    readonly Input<IEntity?> entity = new(entityPort);
    readonly Input<List<IEntity>> entities = new(entitiesPort);

    public Input[] Inputs => [entity, entities];

    public Targets Read(BehaviorTickData context) => new(this, context, null);

    /// <summary>Without any link the own entity is meant.</summary>
    public Targets ReadOrOwn(BehaviorTickData context) =>
        new(this, context, entity.IsLinked || entities.IsLinked ? null : context.OwnEntity);

    /// <summary>The list is only read once the single entity is done with: what happened to it may change the list.</summary>
    public struct Targets(TargetInputs inputs, BehaviorTickData context, IEntity? own)
    {
        List<IEntity>? others;
        int next = -1;

        public IEntity Current { get; private set; } = null!;

        public readonly Targets GetEnumerator() => this;

        public bool MoveNext()
        {
            if (next < 0)
            {
                next = 0;
                if (inputs.entity.Read(context, own) is { } single)
                {
                    Current = single;
                    return true;
                }
            }

            if (!inputs.entities.IsLinked)
                return false;

            others ??= inputs.entities.Read(context);
            if (next == others.Count)
                return false;

            Current = others[next++];
            return true;
        }
    }
}
