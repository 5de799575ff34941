namespace Quorvel.Engine;

/// <summary>Defines a service: its type, which classes may receive it, and how it is created.</summary>
public abstract class Binding
{
    private protected enum Offer { Self, Interfaces, SelfAndInterfaces }

    private protected Offer offer;
    private protected Func<Container, object>? source;
    private protected object[] arguments = [];

    private protected Binding(Type asked) => Asked = Made = asked;

    internal Type Asked { get; }

    /// <summary>The implementing class.</summary>
    internal Type Made { get; private protected set; }
    internal object? Id { get; private protected set; }
    internal Type[]? Consumers { get; private protected set; }
    internal bool IsTransient { get; private protected set; }
    internal bool IsEager { get; private protected set; }

    /// <summary>Whether it is created outside the container, which then injects it before anything receives it.</summary>
    internal bool IsGiven { get; private protected set; }

    /// <summary>The single instance, once it has been created.</summary>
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

    /// <summary>Sets the class that implements an interface.</summary>
    public Binding<T> To<TMade>() where TMade : T
    {
        Made = typeof(TMade);
        return this;
    }

    /// <summary>Offers every interface that the class implements, but not the class itself.</summary>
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

    /// <summary>Creates a new instance for each request.</summary>
    public Binding<T> Transient()
    {
        IsTransient = true;
        return this;
    }

    /// <summary>Creates the service when the container starts, rather than when it is first needed.</summary>
    public Binding<T> Eager()
    {
        IsEager = true;
        return this;
    }

    /// <summary>Hides the binding from all other classes.</summary>
    public Binding<T> OnlyFor(params Type[] consumers)
    {
        Consumers = consumers;
        return this;
    }

    public Binding<T> OnlyFor<TA>() => OnlyFor(typeof(TA));
    public Binding<T> OnlyFor<TA, TB>() => OnlyFor(typeof(TA), typeof(TB));
    public Binding<T> OnlyFor<TA, TB, TC>() => OnlyFor(typeof(TA), typeof(TB), typeof(TC));

    /// <summary>Distinguishes several services of one class: only requests with this id receive it, and classes named in <see cref="OnlyFor(Type[])"/>.</summary>
    public Binding<T> WithId(object id)
    {
        Id = id;
        return this;
    }

    /// <summary>Sets the constructor arguments that aren't services.</summary>
    public Binding<T> WithArguments(params object[] values)
    {
        arguments = values;
        return this;
    }

    public Binding<T> FromInstance(T instance) => From(_ => instance, given: true);
    public Binding<T> FromFactory(Func<Container, T> make) => From(make);

    /// <summary>Uses the object that another binding offers under its id.</summary>
    public Binding<T> FromId<TOther>(object id) where TOther : class, T => From(c => c.Resolve<TOther>(id));

    /// <summary>Adds the component to a new object, which lives as long as the container.</summary>
    public Binding<T> FromNewObject(string name) => From(c => (T)(object)c.NewObject(name, Made));

    /// <summary>Uses the component in a loaded scene, even if it is inactive.</summary>
    public Binding<T> FromLoadedScenes() => From(
        _ => Components.First<T>(inactive: true) ?? throw new InjectionException($"No loaded scene contains a {typeof(T).Name}."), given: true);

    Binding<T> From(Func<Container, T> make, bool given = false)
    {
        (source, IsGiven) = (make, given);
        return this;
    }
}
