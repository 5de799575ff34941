namespace Quorvel.Simulation;

/// <summary>The inputs of nodes that act on a single entity and a list of entities: first on the single one, if there is one, then on the others in order.</summary>
sealed class TargetInputs(PortId entityPort = PortId.Entity, PortId entitiesPort = PortId.Entities)
{
    readonly Input<IEntity?> entity = new(entityPort);
    readonly Input<List<IEntity>> entities = new(entitiesPort);

    public Input[] Inputs => [entity, entities];

    public Targets Read(BehaviorTickData context) => new(this, context, null);

    /// <summary>Returns the graph's own entity if nothing is linked.</summary>
    public Targets ReadOrOwn(BehaviorTickData context) =>
        new(this, context, entity.IsLinked || entities.IsLinked ? null : context.OwnEntity);

    /// <summary>The list is only read after the single entity has been processed, because that may change the list.</summary>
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
