using System.Collections;
using System.Runtime.CompilerServices;

namespace Quorvel.Engine;

/// <summary>
/// Copies names, flags, placement and authored members. Lists and plain authored objects are copied with it; references inside the tree
/// point to the copies, all others are shared.
/// </summary>
static class Cloner
{
    // Main thread only, and never nested: constructors of components do not copy.
    static readonly Dictionary<object, object> copies = new(ReferenceEqualityComparer.Instance);

    internal static SceneObject Clone(SceneObject source, Transform? parent, bool keepWorldPlacement)
    {
        var copy = Copy(source);
        Lifecycle.Place(copy, Scenes.Active);
        Lifecycle.Awaken(copy, parent, keepWorldPlacement);
        return copy;
    }

    /// <summary>The copy is dormant, with all its authored members.</summary>
    internal static SceneObject Copy(SceneObject source)
    {
        MainThread.Check();
        source.ThrowIfDestroyed();
        try
        {
            var copy = CopyTree(source);
            CopyMembers(source, copy);
            TellAuthored(copy);
            return copy;
        }
        finally { copies.Clear(); }
    }

    static SceneObject CopyTree(SceneObject from)
    {
        var to = SceneObject.Dormant(from.Name, from.Rect != null);
        copies[from] = to;
        to.Tag = from.Tag;
        to.Layer = from.Layer;
        to.activeSelf = from.activeSelf;
        foreach (var c in from.components)
        {
            Component copy = c is Transform ? to.Transform : Lifecycle.Attach(to, (Component)Activator.CreateInstance(c.GetType(), nonPublic: true)!);
            copy.enabled = c.enabled;
            copies[c] = copy;
        }
        foreach (var child in from.Transform.Children) CopyTree(child.Owner).Transform.Link(to.Transform, false);
        return to;
    }

    static void CopyMembers(SceneObject from, SceneObject to)
    {
        var (source, place) = (from.Transform, to.Transform);
        place.LocalPosition = source.LocalPosition;
        place.LocalRotation = source.LocalRotation;
        place.LocalScale = source.LocalScale;
        for (int i = 0; i < from.components.Count; i++) CopyMembers(from.components[i], to.components[i]);
        for (int i = 0; i < source.ChildCount; i++) CopyMembers(source.GetChild(i).Owner, place.GetChild(i).Owner);
    }

    static void CopyMembers(object from, object to)
    {
        foreach (var member in AuthoredMember.Of(from.GetType())) member.Set(to, CopyOf(member.Get(from)));
    }

    static object? CopyOf(object? value)
    {
        if (value is null or string or ConfigAsset) return value;
        if (copies.TryGetValue(value, out object? known)) return known;
        if (value is EngineObject) return value;
        if (value is Array array) return Fill((Array)array.Clone(), array);
        var type = value.GetType();
        if (value is IList list && type.IsGenericType) return Fill((IList)Activator.CreateInstance(type)!, list);
        if (AuthoredMember.Of(type).Length == 0) return value;

        object copy = type.IsValueType ? RuntimeHelpers.GetObjectValue(value) : Activator.CreateInstance(type, nonPublic: true)!;
        if (!type.IsValueType) copies[value] = copy;
        CopyMembers(value, copy);
        return copy;
    }

    static IList Fill(IList copy, IList from)
    {
        copies[from] = copy;
        for (int i = 0; i < from.Count; i++)
            if (copy.IsFixedSize) copy[i] = CopyOf(from[i]);
            else copy.Add(CopyOf(from[i]));
        return copy;
    }

    static void TellAuthored(SceneObject o)
    {
        foreach (var c in o.components)
            if (c is IAfterAuthored authored)
                try { authored.OnAuthored(); }
                catch (Exception e) { Diagnostics.Exception(e, c); }
        foreach (var child in o.Transform.Children) TellAuthored(child.Owner);
    }
}
