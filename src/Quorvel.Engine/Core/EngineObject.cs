using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;

namespace Quorvel.Engine;

/// <summary>Base of everything that lives in the engine and can be destroyed: objects, components, textures, materials.</summary>
public abstract class EngineObject
{
    static int lastInstanceId;

    public virtual string Name { get; set; } = "";

    /// <summary>Unique in this process and never used again, so it serves as a key.</summary>
    public int InstanceId { get; } = Interlocked.Increment(ref lastInstanceId);

    internal bool IsDestroyed { get; set; }

    /// <summary>Takes effect at the end of the frame; until then the object lives and works.</summary>
    public static void Destroy(EngineObject? o) => Lifecycle.DestroyLater(o);

    /// <summary>At once; an object that does it in its own hooks goes at the end of the frame.</summary>
    public static void DestroyNow(EngineObject? o) => Lifecycle.DestroyNow(o);

    /// <summary>What a destroyed object of this kind gives back: GPU memory, its place in the tree.</summary>
    internal virtual void OnDestruction() { }

    /// <summary>What is gone can still be read, but no longer changed.</summary>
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
