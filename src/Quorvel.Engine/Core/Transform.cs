using System.Numerics;

namespace Quorvel.Engine;

public enum Space { Self, World }

/// <summary>An object's position, rotation and scale, and its place in the tree.</summary>
public class Transform : Component
{
    internal readonly List<Transform> children = [];
    Transform? parent;
    Vector3 localPosition, localScale = Vector3.One;
    Quaternion localRotation = Quaternion.Identity;
    Matrix4x4 world, inverse;
    bool worldValid, inverseValid;

    public Transform? Parent { get => parent; set => SetParent(value); }
    public int ChildCount => children.Count;
    public Transform GetChild(int i) => children[i];
    public Transform Root => parent?.Root ?? this;

    public int SiblingIndex
    {
        get => Siblings?.IndexOf(this) ?? 0;
        set
        {
            ThrowIfDestroyed();
            var list = Siblings;
            if (list == null || !list.Remove(this)) return;
            list.Insert(Math.Clamp(value, 0, list.Count), this);
            parent?.OnChildrenChanged();
        }
    }

    public void SetAsLast() => SiblingIndex = int.MaxValue;
    public void SetAsFirst() => SiblingIndex = 0;

    public ChildList Children => new(this);

    public void SetParent(Transform? to, bool keepWorldPlacement = true) => Lifecycle.SetParent(this, to, keepWorldPlacement);

    /// <summary>Changes only the tree; <see cref="Lifecycle"/> updates the activity.</summary>
    internal void Link(Transform? to, bool keepWorldPlacement)
    {
        if (to != null && to.IsBelow(this)) throw new InvalidOperationException($"'{Owner.Path}' cannot be moved below itself.");
        if (to != null && to.Owner.IsPrototype != Owner.IsPrototype)
            throw new InvalidOperationException($"'{Owner.Path}' cannot be moved below '{to.Owner.Path}': a tree cannot contain both prototypes and instances.");
        var (old, position, rotation, scale) = (parent, default(Vector3), default(Quaternion), default(Vector3));
        if (keepWorldPlacement) (position, rotation, scale) = (Position, Rotation, LossyScale);
        // A new root stays in the scene of its previous tree.
        if (to == null) Owner.rootScene = Owner.Scene;
        Siblings?.Remove(this);
        parent = to;
        Siblings?.Add(this);
        OnParentChanged();
        Invalidate();
        if (keepWorldPlacement) PlaceInWorld(position, rotation, scale);
        old?.OnChildrenChanged();
        to?.OnChildrenChanged();
    }

    /// <summary>Removes a destroyed object from the tree; its world placement can still be read.</summary>
    internal void Unlink()
    {
        var (old, position, rotation, scale) = (parent, Position, Rotation, LossyScale);
        Siblings?.Remove(this);
        parent = null;
        Invalidate();
        PlaceInWorld(position, rotation, scale);
        old?.OnChildrenChanged();
    }

    void PlaceInWorld(Vector3 position, Quaternion rotation, Vector3 scale)
    {
        Position = position;
        Rotation = rotation;
        var outer = parent?.LossyScale ?? Vector3.One;
        LocalScale = new(Ratio(scale.X, outer.X), Ratio(scale.Y, outer.Y), Ratio(scale.Z, outer.Z));

        static float Ratio(float a, float b) => b == 0 ? 0 : a / b;
    }

    /// <summary>The list that contains this transform: its parent's children or its scene's roots. Null for the root of a prototype.</summary>
    List<Transform>? Siblings => parent != null ? parent.children : Scenes.RootsOf(Owner);

    /// <summary>Also true for the object itself.</summary>
    internal bool IsBelow(Transform t)
    {
        for (var p = this; p != null; p = p.parent)
            if (p == t) return true;
        return false;
    }

    internal virtual void OnParentChanged() { }

    /// <summary>Called when children were added, removed or reordered, to update layouts.</summary>
    internal virtual void OnChildrenChanged() { }

    /// <summary>Finds a descendant by path, such as "A/B", including inactive ones.</summary>
    public Transform? Find(string path)
    {
        var at = this;
        foreach (var range in path.AsSpan().Split('/'))
        {
            var name = path.AsSpan()[range];
            Transform? next = null;
            foreach (var c in at.children)
                if (name.SequenceEqual(c.Owner.Name)) { next = c; break; }
            if (next == null) return null;
            at = next;
        }
        return at;
    }

    public virtual Vector3 LocalPosition { get => localPosition; set { ThrowIfDestroyed(); localPosition = value; Invalidate(); } }
    public Quaternion LocalRotation { get => localRotation; set { ThrowIfDestroyed(); localRotation = value; Invalidate(); } }
    public Vector3 LocalEuler { get => Maths.ToEuler(localRotation); set => LocalRotation = Maths.FromEuler(value); }
    public Vector3 LocalScale { get => localScale; set { ThrowIfDestroyed(); localScale = value; Invalidate(); } }

    public Vector3 Position
    {
        get => LocalToWorld.Translation;
        set => LocalPosition = parent == null ? value : parent.InverseTransformPoint(value);
    }

    public Quaternion Rotation
    {
        get => parent == null ? localRotation : parent.Rotation * localRotation;
        set => LocalRotation = parent == null ? value : Quaternion.Inverse(parent.Rotation) * value;
    }

    public Vector3 Euler { get => Maths.ToEuler(Rotation); set => Rotation = Maths.FromEuler(value); }
    public Vector3 LossyScale => parent == null ? localScale : parent.LossyScale * localScale;

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);
    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);
    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);

    public ref readonly Matrix4x4 LocalToWorld
    {
        get
        {
            if (!worldValid)
            {
                var m = Matrix4x4.CreateFromQuaternion(localRotation);
                m.X *= localScale.X;
                m.Y *= localScale.Y;
                m.Z *= localScale.Z;
                m.Translation = LocalPosition;
                world = parent == null ? m : m * parent.LocalToWorld;
                worldValid = true;
                inverseValid = false;
            }
            return ref world;
        }
    }

    public ref readonly Matrix4x4 WorldToLocal
    {
        get
        {
            ref readonly var w = ref LocalToWorld;
            if (!inverseValid)
            {
                if (!Matrix4x4.Invert(w, out inverse)) inverse = default;
                inverseValid = true;
            }
            return ref inverse;
        }
    }

    public Vector3 TransformPoint(Vector3 p) => Vector3.Transform(p, LocalToWorld);
    public Vector3 TransformVector(Vector3 v) => Vector3.TransformNormal(v, LocalToWorld);
    public Vector3 TransformDirection(Vector3 d) => Vector3.Transform(d, Rotation);
    public Vector3 InverseTransformPoint(Vector3 p) => Vector3.Transform(p, WorldToLocal);
    public Vector3 InverseTransformDirection(Vector3 d) => Vector3.Transform(d, Quaternion.Inverse(Rotation));

    public void Translate(Vector3 v, Space space = Space.Self) => Position += space == Space.World ? v : TransformDirection(v);

    public void Rotate(Vector3 euler, Space space = Space.Self)
    {
        var turn = Maths.FromEuler(euler);
        if (space == Space.Self) LocalRotation *= turn;
        else Rotation = turn * Rotation;
    }

    /// <summary>Discards the cached world matrices of this transform and its descendants.</summary>
    internal void Invalidate()
    {
        // Computing a child's matrix also computes its parent's, so no matrix below an invalid one is valid.
        if (!worldValid) return;
        worldValid = false;
        foreach (var c in children) c.Invalidate();
    }

    /// <summary>Enumerates the children without allocating; children added meanwhile are left out.</summary>
    public readonly struct ChildList(Transform of)
    {
        public Enumerator GetEnumerator() => new(of);

        public struct Enumerator(Transform of)
        {
            readonly int count = of.children.Count;
            int at = -1;
            public readonly Transform Current => of.children[at];
            public bool MoveNext() => ++at < count && at < of.children.Count;
        }
    }
}
