namespace Quorvel.Simulation;

/// <summary>A port through which a node takes a value in.</summary>
abstract class Input(PortId port)
{
    public PortId Port => port;

    /// <summary>Takes the provider when it serves the port's type. The latest link into a port counts.</summary>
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
    /// <summary>For nodes that can do nothing without the entity.</summary>
    public static IEntity ReadExisting(this Input<IEntity?> input, BehaviorTickData context) =>
        input.Read(context) ?? throw new InvalidOperationException($"The input {input.Port} gives no entity.");

    /// <summary>For nodes that mean their own entity when nothing is linked.</summary>
    public static IEntity ReadOrOwn(this Input<IEntity?> input, BehaviorTickData context) =>
        input.IsLinked ? input.ReadExisting(context) : context.OwnEntity;

    public static T GetExistingComponent<T>(this IEntity entity) where T : EntityComponent =>
        ((Entity)entity).GetComponent<T>() ?? throw new InvalidOperationException($"The {entity.EntityType} has no {typeof(T).Name}.");
}
