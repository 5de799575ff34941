using System.Reflection;

namespace Quorvel.Engine;

/// <summary>Collects the bindings of installers. Their order is the order in which services are created, initialised, ticked and disposed.</summary>
public sealed class Binder
{
    internal readonly List<Binding> Bindings = [];

    public Binding<T> Bind<T>() where T : class
    {
        var binding = new Binding<T>();
        Bindings.Add(binding);
        return binding;
    }

    /// <summary>Binds each concrete class that implements <typeparamref name="TService"/> to itself and its interfaces.</summary>
    public void BindAllOf<TService>(Assembly assembly)
    {
        foreach (var type in assembly.GetTypes())
            if (type is { IsClass: true, IsAbstract: false, IsGenericTypeDefinition: false } && type.IsAssignableTo(typeof(TService)))
                Bindings.Add((Binding)typeof(Binder).GetMethod(nameof(BindFully), BindingFlags.Static | BindingFlags.NonPublic)!
                    .MakeGenericMethod(type).Invoke(null, null)!);
    }

    static Binding<T> BindFully<T>() where T : class => new Binding<T>().ToSelfAndInterfaces();

    /// <summary>Runs another installer at once.</summary>
    public void Install<T>() where T : IInstaller, new() => new T().InstallBindings(this);
}
