using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;

namespace Quorvel.Engine;

/// <summary>Base class of everything that can be destroyed: objects, components, textures, materials.</summary>
public abstract class EngineObject
{
    static int lastInstanceId;

    public virtual string Name { get; set; } = "";

    /// <summary>Unique in this process and never reused, so it can serve as a key.</summary>
    public int InstanceId { get; } = Interlocked.Increment(ref lastInstanceId);

    internal bool IsDestroyed { get; set; }

    /// <summary>Destroys an object at the end of the frame; until then it works as usual.</summary>
    public static void Destroy(EngineObject? o) => Lifecycle.DestroyLater(o);

    /// <summary>Destroys an object at once, or at the end of the frame if called in its own OnCreated, OnEnabled or OnDisabled.</summary>
    public static void DestroyNow(EngineObject? o) => Lifecycle.DestroyNow(o);

    /// <summary>Releases what the object holds, such as GPU memory.</summary>
    internal virtual void OnDestruction() { }

    /// <summary>Guards what a destroyed object no longer supports: its name and placement can be read, but nothing can be changed.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    protected internal void ThrowIfDestroyed()
    {
        if (IsDestroyed) throw new ObjectDestroyedException(Name);
    }

    public override string ToString() => $"{Name} ({GetType().Name})";
}

public sealed class ObjectDestroyedException(string name) : InvalidOperationException($"'{name}' has been destroyed.");

public static class EngineObjectExtensions
{
    public static bool IsAlive([NotNullWhen(true)] this EngineObject? o) => o is { IsDestroyed: false };

    /// <summary>The object, or null when it has been destroyed: <c>x.Alive()?.Foo()</c>.</summary>
    public static T? Alive<T>(this T? o) where T : EngineObject => o is { IsDestroyed: false } ? o : null;
}
