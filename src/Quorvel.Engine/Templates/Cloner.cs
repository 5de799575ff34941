using System.Collections;
using System.Runtime.CompilerServices;

namespace Quorvel.Engine;

/// <summary>
/// Copies objects with their names, flags, placement and authored members, including lists and plain authored objects. References
/// within the copied tree point to the copies; all others are shared.
/// </summary>
static class Cloner
{
    // Reused by all copies: these only run on the main thread and are never nested, since constructors and setters don't copy.
    static readonly Dictionary<object, object> copies = new(ReferenceEqualityComparer.Instance);
    static readonly List<(Component From, SceneObject To)> components = [];
    static readonly List<IAfterAuthored> records = [];

    internal static SceneObject Clone(SceneObject source, Transform? parent, bool keepWorldPlacement)
    {
        var copy = Copy(source);
        Lifecycle.Place(copy, Scenes.Active);
        Lifecycle.Awaken(copy, parent, keepWorldPlacement);
        return copy;
    }

    /// <summary>Returns a dormant copy with all its authored members.</summary>
    internal static SceneObject Copy(SceneObject source)
    {
        MainThread.Check();
        source.ThrowIfDestroyed();
        SceneObject copy;
        IAfterAuthored[] told;
        try
        {
            copy = CopyTree(source);
            CopyComponents();
            CopyMembers(source, copy);
            told = [.. records];
        }
        finally
        {
            copies.Clear();
            components.Clear();
            records.Clear();
        }
        foreach (var record in told) Tell(record, copy);
        Tell(copy);
        return copy;
    }

    /// <summary>Copies a record for a single owner. Records without authored members are copied too, since they may have state.</summary>
    internal static T CopyRecord<T>(T from) where T : class
    {
        try
        {
            object copy = Activator.CreateInstance(from.GetType(), nonPublic: true)!;
            CopyMembers(from, copy);
            return (T)copy;
        }
        finally
        {
            copies.Clear();
            records.Clear();
        }
    }

    static SceneObject CopyTree(SceneObject from)
    {
        var to = SceneObject.Dormant(from.Name, from.Rect != null);
        copies[from] = to;
        copies[from.Transform] = to.Transform;
        to.Tag = from.Tag;
        to.Layer = from.Layer;
        to.activeSelf = from.activeSelf;
        foreach (var c in from.components)
            if (c is not Transform) components.Add((c, to));
        foreach (var child in from.Transform.Children) CopyTree(child.Owner).Transform.Link(to.Transform, false);
        return to;
    }

    /// <summary>Copies components in order of creation, which is also the drawing order: a figure's ears are children of its head, but drawn behind it.</summary>
    static void CopyComponents()
    {
        components.Sort(static (a, b) => a.From.InstanceId.CompareTo(b.From.InstanceId));
        foreach (var (from, to) in components)
        {
            var copy = Lifecycle.Attach(to, (Component)Activator.CreateInstance(from.GetType(), nonPublic: true)!);
            copy.enabled = from.enabled;
            copies[from] = copy;
        }
    }

    static void CopyMembers(SceneObject from, SceneObject to)
    {
        var (source, place) = (from.Transform, to.Transform);
        place.LocalPosition = source.LocalPosition;
        place.LocalRotation = source.LocalRotation;
        place.LocalScale = source.LocalScale;
        foreach (var c in from.components) CopyMembers(c, copies[c]);
        foreach (var child in source.Children) CopyMembers(child.Owner, (SceneObject)copies[child.Owner]);
    }

    static void CopyMembers(object from, object to)
    {
        foreach (var member in AuthoredMember.Of(from.GetType()))
            if (member.Get(from) is IActionList list) CopyCalls(list, member, to);
            else member.Set(to, CopyOf(member.Get(from)));
    }

    static void CopyCalls(IActionList from, AuthoredMember member, object to)
    {
        if (member.Get(to) is not IActionList list) member.Set(to, list = (IActionList)Activator.CreateInstance(member.Type)!);
        if (from.Authored.Length > 0)
            list.Authored = Array.ConvertAll(from.Authored, static c => c with { Target = CopyOf(c.Target)!, Argument = CopyOf(c.Argument) });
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
        if (copy is IAfterAuthored record) records.Add(record);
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

    /// <summary>Calls <see cref="IAfterAuthored.OnAuthored"/> on everything in a finished tree, parents first.</summary>
    internal static void Tell(SceneObject o)
    {
        // Indexed loop: callbacks may add components.
        for (int i = 0; i < o.components.Count; i++)
            if (o.components[i] is IAfterAuthored authored) Tell(authored);
        foreach (var child in o.Transform.Children) Tell(child.Owner);
    }

    /// <param name="owner">The object that a record belongs to, to name it in the log.</param>
    internal static void Tell(IAfterAuthored authored, SceneObject? owner = null)
    {
        try { authored.OnAuthored(); }
        catch (Exception e) { Diagnostics.Exception(e, authored as EngineObject ?? owner); }
    }
}
