using System.Collections;

namespace Quorvel.Engine;

/// <summary>Marks a member that files can set, in an attribute of the same name.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class AuthoredAttribute : Attribute
{
    /// <summary>Where to search for the component if the file names none.</summary>
    public Search From { get => from ?? Search.Self; set => from = value; }
    internal Search? from;
}

/// <summary>Lets files write the items of an <see cref="AuthoredAttribute"/> list, each named after its class, directly below the owner's element.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class AuthoredContentAttribute : Attribute;

/// <summary>A method that files may name in an action list or a clip's event.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class AuthoredActionAttribute : Attribute;

/// <summary>Marks a class, other than a component, that files can name.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class AuthoredTypeAttribute(string? name = null) : Attribute
{
    public string? Name { get; } = name;
}

/// <summary>Lets files name a class of an assembly that doesn't reference the engine, and its subclasses there, and set their public members.</summary>
[AttributeUsage(AttributeTargets.Assembly, AllowMultiple = true)]
public sealed class AuthoredDataAttribute(Type kind) : Attribute
{
    public Type Kind { get; } = kind;
}

/// <summary>Components with a smaller order are updated first; the default is 0.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class UpdateOrderAttribute(int order) : Attribute
{
    public int Order { get; } = order;
}

/// <summary>Marks a static method that resets static state: it runs at each start of the engine, before any scene.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class OnEngineStartAttribute : Attribute;

public interface IAfterAuthored { void OnAuthored(); }

/// <summary>A part of a scene object. The engine calls the hooks that a class overrides, and only those.</summary>
public abstract class Component : EngineObject
{
    internal readonly ComponentClass Class;
    internal bool enabled = true;

    /// <summary>Whether <see cref="OnEnabled"/> was called more recently than <see cref="OnDisabled"/>.</summary>
    internal bool isEnabledNow;
    internal bool isStarted, isInHook, isInjected;
    internal Routine? routines;
    internal int livingPlace = -1, updatePlace = -1, lateUpdatePlace = -1;

    protected Component() => Class = ComponentClass.Of(GetType());

    public SceneObject Owner { get; internal set; } = null!;
    public Transform Transform => Owner.Transform;

    public override string Name
    {
        get => Owner?.Name ?? "";
        set => Owner.Name = value;
    }

    public bool Enabled { get => enabled; set => Lifecycle.SetEnabled(this, value); }
    public bool IsActiveAndEnabled => enabled && !IsDestroyed && Owner is { ActiveInHierarchy: true };

    /// <summary>Whether <see cref="OnCreated"/> has been called; a component that was never active is destroyed without it.</summary>
    public bool IsCreated { get; internal set; }

    public T? Get<T>() where T : class => Owner.Get<T>();
    public T? Find<T>(Search where = Search.Children, bool inactive = false) where T : class => Owner.Find<T>(where, inactive);
    public void FindAll<T>(List<T> into, Search where = Search.Children, bool inactive = false) where T : class =>
        Owner.FindAll(into, where, inactive);

    /// <summary>Runs the first step at once, so the routine may have ended when this returns.</summary>
    public Routine StartRoutine(IEnumerator steps) => Routines.Start(this, steps);
    public void StopRoutine(Routine? r) => Routines.Stop(r);
    public void StopRoutine(IEnumerator steps) => Routines.Stop(this, steps);
    public void StopAllRoutines() => Routines.StopAll(this);

    /// <summary>Called once, when the object first becomes active: the whole new tree exists, but none of it is enabled yet.</summary>
    protected internal virtual void OnCreated() { }
    protected internal virtual void OnEnabled() { }

    /// <summary>Called once, before the first update.</summary>
    protected internal virtual void OnStart() { }
    protected internal virtual void OnUpdate(float dt) { }
    protected internal virtual void OnLateUpdate(float dt) { }
    protected internal virtual void OnDisabled() { }

    /// <summary>Called once, even if the component was never active.</summary>
    protected internal virtual void OnDestroyed() { }
    protected internal virtual void OnAppFocus(bool focused) { }
    protected internal virtual void OnAppPause(bool paused) { }
    protected internal virtual void OnAppQuit() { }

    internal override void OnDestruction() => Class.Living.Remove(this);
}
