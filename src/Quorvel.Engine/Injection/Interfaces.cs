namespace Quorvel.Engine;

/// <summary>Runs once when its container starts, in binding order.</summary>
public interface IInitializable { void Initialize(); }

/// <summary>Runs every frame before the components are updated, in binding order.</summary>
public interface ITickable { void Tick(); }

/// <summary>Runs every frame after all late updates, in binding order.</summary>
public interface ILateTickable { void LateTick(); }

/// <summary>Says which services there are.</summary>
public interface IInstaller { void InstallBindings(Binder b); }

public abstract class Installer : IInstaller
{
    public abstract void InstallBindings(Binder b);
}

/// <summary>An installer that stands in a scene, with references to what it binds.</summary>
public abstract class InstallerComponent : Component, IInstaller
{
    public abstract void InstallBindings(Binder b);
}

/// <summary>On a field: filled by the container. On a method: called by it with services as arguments. Base classes come first.</summary>
/// <remarks>Private members work too; but make the methods internal, or the compiler takes them for dead code.</remarks>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Method | AttributeTargets.Parameter)]
public sealed class InjectAttribute : Attribute
{
    /// <summary>Null where nothing is bound. So is anything declared nullable.</summary>
    public bool Optional { get; set; }

    /// <summary>One of several bindings of a class.</summary>
    public object? Id { get; set; }
}

/// <summary>A service that cannot be made or found; the text names the chain that led to it.</summary>
public sealed class InjectionException(string message, Exception? inner = null) : Exception(message, inner);

public sealed class ContainerDisposedException(string name) : InvalidOperationException($"The container '{name}' has been disposed.");
