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

/// <summary>
/// On a list besides <see cref="AuthoredAttribute"/>: elements called like a class that fits it stand right below the owner's, without
/// one for the list.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class AuthoredContentAttribute : Attribute;

/// <summary>A method that files may name in an action list or a clip's event.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class AuthoredActionAttribute : Attribute;

/// <summary>A plain class that files may name.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class AuthoredTypeAttribute(string? name = null) : Attribute
{
    public string? Name { get; } = name;
}

/// <summary>Lets files name a class of an assembly that does not know the engine, and all its heirs there. What is public in them can be written.</summary>
[AttributeUsage(AttributeTargets.Assembly, AllowMultiple = true)]
public sealed class AuthoredDataAttribute(Type kind) : Attribute
{
    public Type Kind { get; } = kind;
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
    internal readonly ComponentClass Class;
    internal bool enabled = true;

    /// <summary>Which of the two it was told last: <see cref="OnEnabled"/> or <see cref="OnDisabled"/>.</summary>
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

    /// <summary>False until <see cref="OnCreated"/> has run: a destroyed component may never have been active.</summary>
    public bool IsCreated { get; internal set; }

    public T? Get<T>() where T : class => Owner.Get<T>();
    public bool TryGet<T>([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out T? c) where T : class => Owner.TryGet(out c);
    public T? Find<T>(Search where = Search.Children, bool inactive = false) where T : class => Owner.Find<T>(where, inactive);
    public void FindAll<T>(List<T> into, Search where = Search.Children, bool inactive = false) where T : class =>
        Owner.FindAll(into, where, inactive);

    /// <summary>The first step runs inside the call, so the routine may have ended when it returns.</summary>
    public Routine StartRoutine(IEnumerator steps) => Routines.Start(this, steps);
    public void StopRoutine(Routine? r) => Routines.Stop(r);
    public void StopRoutine(IEnumerator steps) => Routines.Stop(this, steps);
    public void StopAllRoutines() => Routines.StopAll(this);

    /// <summary>Once, when the object is active for the first time; everything of the new tree is there, nothing is enabled yet.</summary>
    protected internal virtual void OnCreated() { }
    protected internal virtual void OnEnabled() { }

    /// <summary>Once, before the first update.</summary>
    protected internal virtual void OnStart() { }
    protected internal virtual void OnUpdate(float dt) { }
    protected internal virtual void OnLateUpdate(float dt) { }
    protected internal virtual void OnDisabled() { }

    /// <summary>Once, also for a component that was never active.</summary>
    protected internal virtual void OnDestroyed() { }
    protected internal virtual void OnAppFocus(bool focused) { }
    protected internal virtual void OnAppPause(bool paused) { }
    protected internal virtual void OnAppQuit() { }

    internal override void OnDestruction() => Class.Living.Remove(this);
}
