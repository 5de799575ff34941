using System.Collections;

namespace Quorvel.Engine;

/// <summary>Marks a member that files may write. The attribute in the file has the member's name.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class AuthoredAttribute : Attribute
{
    /// <summary>Fills an unset component reference by itself.</summary>
    public Search From { get => from ?? Search.Self; set => from = value; }
    internal Search? from;
}

/// <summary>A method that files may name in an action list or a clip's event.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class AuthoredActionAttribute : Attribute;

/// <summary>A plain class that files may name.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class AuthoredTypeAttribute(string? name = null) : Attribute
{
    public string? Name { get; } = name;
}

/// <summary>Smaller runs first; components without it have 0.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class UpdateOrderAttribute(int order) : Attribute
{
    public int Order { get; } = order;
}

/// <summary>Runs once at each start of the engine, before any scene: everything static begins afresh here.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class OnEngineStartAttribute : Attribute;

public interface IAfterAuthored { void OnAuthored(); }

/// <summary>A part of a scene object. The engine calls the hooks that a class overrides, and only those.</summary>
public abstract class Component : EngineObject
{
    internal bool enabled = true;
    internal bool isEnabledNow, isStarted;

    public SceneObject Owner { get; internal set; } = null!;
    public Transform Transform => Owner.Transform;

    public override string Name
    {
        get => Owner?.Name ?? "";
        set => Owner.Name = value;
    }

    public bool Enabled { get => enabled; set => Lifecycle.SetEnabled(this, value); }
    public bool IsActiveAndEnabled => enabled && !IsDestroyed && Owner is { ActiveInHierarchy: true };

    /// <summary>False until <see cref="OnCreated"/> has run: a destroyed component may never have been active.</summary>
    public bool IsCreated { get; internal set; }

    public T? Get<T>() where T : class => Owner.Get<T>();
    public T? Find<T>(Search where = Search.Children, bool inactive = false) where T : class => Owner.Find<T>(where, inactive);
    public void FindAll<T>(List<T> into, Search where = Search.Children, bool inactive = false) where T : class => Owner.FindAll(into, where, inactive);

    public Routine StartRoutine(IEnumerator steps) => Routines.Start(this, steps);
    public void StopRoutine(Routine? r) => Routines.Stop(r);
    public void StopRoutine(IEnumerator steps) => Routines.Stop(this, steps);
    public void StopAllRoutines() => Routines.StopAll(this);

    protected internal virtual void OnCreated() { }
    protected internal virtual void OnEnabled() { }
    protected internal virtual void OnStart() { }
    protected internal virtual void OnUpdate(float dt) { }
    protected internal virtual void OnLateUpdate(float dt) { }
    protected internal virtual void OnDisabled() { }
    protected internal virtual void OnDestroyed() { }
    protected internal virtual void OnAppFocus(bool focused) { }
    protected internal virtual void OnAppPause(bool paused) { }
    protected internal virtual void OnAppQuit() { }
}
