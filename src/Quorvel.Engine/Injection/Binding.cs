namespace Quorvel.Engine;

/// <summary>One line of an installer: what is offered, to whom, and where it comes from.</summary>
public abstract class Binding
{
    private protected enum Offer { Self, Interfaces, SelfAndInterfaces }

    private protected Offer offer;
    private protected Func<Container, object>? source;
    private protected object[] arguments = [];

    private protected Binding(Type asked) => Asked = Made = asked;

    internal Type Asked { get; }

    /// <summary>The class behind it.</summary>
    internal Type Made { get; private protected set; }
    internal object? Id { get; private protected set; }
    internal Type[]? Consumers { get; private protected set; }
    internal bool IsTransient { get; private protected set; }
    internal bool IsEager { get; private protected set; }

    /// <summary>Made outside of the container, which injects it before the first one receives it.</summary>
    internal bool IsGiven { get; private protected set; }

    /// <summary>The single instance, once it is made.</summary>
    internal object? Instance { get; set; }

    internal IEnumerable<Type> Services => offer switch
    {
        Offer.Self => [Asked],
        Offer.Interfaces => Made.GetInterfaces(),
        _ => Made.GetInterfaces().Prepend(Made)
    };

    internal bool Offers<T>() => Services.Contains(typeof(T));

    internal object Make(Container by) => source != null ? source(by) : by.Create(Made, arguments);
}

/// <inheritdoc/>
public sealed class Binding<T> : Binding where T : class
{
    internal Binding() : base(typeof(T)) { }

    /// <summary>The class that stands behind an interface.</summary>
    public Binding<T> To<TMade>() where TMade : T
    {
        Made = typeof(TMade);
        return this;
    }

    /// <summary>Offers every interface that the class implements, but not the class.</summary>
    public Binding<T> ToInterfaces()
    {
        offer = Offer.Interfaces;
        return this;
    }

    public Binding<T> ToSelfAndInterfaces()
    {
        offer = Offer.SelfAndInterfaces;
        return this;
    }

    /// <summary>A new one for everybody who asks.</summary>
    public Binding<T> Transient()
    {
        IsTransient = true;
        return this;
    }

    /// <summary>Made when the container starts, not when first needed.</summary>
    public Binding<T> Eager()
    {
        IsEager = true;
        return this;
    }

    /// <summary>For anybody but these classes the binding does not exist.</summary>
    public Binding<T> OnlyFor(params Type[] consumers)
    {
        Consumers = consumers;
        return this;
    }

    public Binding<T> OnlyFor<TA>() => OnlyFor(typeof(TA));
    public Binding<T> OnlyFor<TA, TB>() => OnlyFor(typeof(TA), typeof(TB));
    public Binding<T> OnlyFor<TA, TB, TC>() => OnlyFor(typeof(TA), typeof(TB), typeof(TC));

    /// <summary>Several of one class: only who names the id gets it.</summary>
    public Binding<T> WithId(object id)
    {
        Id = id;
        return this;
    }

    /// <summary>The constructor's arguments that are no services.</summary>
    public Binding<T> WithArguments(params object[] values)
    {
        arguments = values;
        return this;
    }

    public Binding<T> FromInstance(T instance) => From(_ => instance, given: true);
    public Binding<T> FromFactory(Func<Container, T> make) => From(make);

    /// <summary>The same object that another binding offers under its id.</summary>
    public Binding<T> FromId<TOther>(object id) where TOther : class, T => From(c => c.Resolve<TOther>(id));

    /// <summary>The component on a new object, which lives as long as the container.</summary>
    public Binding<T> FromNewObject(string name) => From(c => (T)(object)c.NewObject(name, Made));

    /// <summary>The one that stands in a loaded scene, inactive ones included.</summary>
    public Binding<T> FromLoadedScenes() => From(
        _ => Components.First<T>(inactive: true) ?? throw new InjectionException($"No loaded scene has a {typeof(T).Name}."), given: true);

    Binding<T> From(Func<Container, T> make, bool given = false)
    {
        (source, IsGiven) = (make, given);
        return this;
    }
}
