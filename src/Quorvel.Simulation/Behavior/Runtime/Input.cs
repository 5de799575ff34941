namespace Quorvel.Simulation;

/// <summary>An input port of a node.</summary>
abstract class Input(PortId port)
{
    public PortId Port => port;

    /// <summary>Links the provider if it offers the port's type. The latest link replaces earlier ones.</summary>
    public abstract bool TryLink(IValueProvider provider);
}

sealed class Input<T>(PortId port) : Input(port)
{
    IValueProvider<T>? provider;

    public bool IsLinked => provider is not null;

    public override bool TryLink(IValueProvider provider)
    {
        if (provider is not IValueProvider<T> typed)
            return false;

        this.provider = typed;
        return true;
    }

    public T Read(BehaviorTickData context) =>
        provider is null ? throw new InvalidOperationException($"The input {Port} is not linked.") : provider.GetValue(context);

    public T Read(BehaviorTickData context, T unlinked) => provider is null ? unlinked : provider.GetValue(context);
}

static class EntityInputs
{
    /// <summary>Reads the entity and throws if there is none.</summary>
    public static IEntity ReadExisting(this Input<IEntity?> input, BehaviorTickData context) =>
        input.Read(context) ?? throw new InvalidOperationException($"The input {input.Port} does not provide an entity.");

    /// <summary>Reads the entity, or returns the graph's own entity if nothing is linked.</summary>
    public static IEntity ReadOrOwn(this Input<IEntity?> input, BehaviorTickData context) =>
        input.IsLinked ? input.ReadExisting(context) : context.OwnEntity;

    public static T GetExistingComponent<T>(this IEntity entity) where T : EntityComponent =>
        ((Entity)entity).GetComponent<T>() ?? throw new InvalidOperationException($"The {entity.EntityType} has no {typeof(T).Name}.");
}
