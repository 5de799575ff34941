namespace Quorvel.Engine;

/// <summary>Runs once when its container starts, in binding order.</summary>
public interface IInitializable { void Initialize(); }

/// <summary>Runs every frame before the components are updated, in binding order.</summary>
public interface ITickable { void Tick(); }

/// <summary>Runs every frame after all late updates, in binding order.</summary>
public interface ILateTickable { void LateTick(); }

/// <summary>Binds services.</summary>
public interface IInstaller { void InstallBindings(Binder b); }

public abstract class Installer : IInstaller
{
    public abstract void InstallBindings(Binder b);
}

/// <summary>An installer in a scene, with references to the objects that it binds.</summary>
public abstract class InstallerComponent : Component, IInstaller
{
    public abstract void InstallBindings(Binder b);
}

/// <summary>Marks fields that the container sets, and methods that it calls with services as arguments. Base classes come first.</summary>
/// <remarks>Members can be private, but methods should be internal, or the compiler reports them as unused.</remarks>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Method | AttributeTargets.Parameter)]
public sealed class InjectAttribute : Attribute
{
    /// <summary>Whether the service may be missing. This is implied for everything that is declared nullable.</summary>
    public bool Optional { get; set; }

    /// <summary>Selects one of several bindings of a class.</summary>
    public object? Id { get; set; }
}

/// <summary>Thrown if a service can't be created or found. The message names the chain of types that required it.</summary>
public sealed class InjectionException(string message, Exception? inner = null) : Exception(message, inner);

public sealed class ContainerDisposedException(string name) : InvalidOperationException($"The container '{name}' has been disposed.");
