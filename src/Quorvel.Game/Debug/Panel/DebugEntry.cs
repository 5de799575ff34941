using System.Reflection;
using System.Runtime.CompilerServices;

namespace Quorvel.Debug;

/// <summary>The heading above a container's entries, unless they specify another one.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class DebugCategoryAttribute(string category) : Attribute
{
    public string Category { get; } = category;
}

/// <summary>Makes a method without parameters a button of the debug panel, and a property a value field.</summary>
/// <param name="line">Entries of equal priority keep the order of the source.</param>
[AttributeUsage(AttributeTargets.Method | AttributeTargets.Property)]
public sealed class DebugEntryAttribute(string? name = null, int sort = 0, [CallerLineNumber] int line = 0) : Attribute
{
    public string? Name { get; } = name;
    public int Sort { get; } = sort;
    internal int Line { get; } = line;
    public string? Category { get; init; }

    /// <summary>For numbers.</summary>
    public int Min { get; init; } = int.MinValue;
    public int Max { get; init; } = int.MaxValue;
    public int Increment { get; init; } = 1;

    /// <summary>The name of a static bool property of the container, whose value is shown by a lamp on the button.</summary>
    public string? Lamp { get; init; }

    /// <summary>Hides the entry if there is no game server, as it would have no effect.</summary>
    public bool NeedsServer { get; init; }
}

/// <summary>An action or a value in the debug panel.</summary>
public abstract class DebugEntry(string name, string category, int sortPriority)
{
    public string Name { get; } = name;
    public string Category { get; } = category;
    public int SortPriority { get; } = sortPriority;

    internal static List<DebugEntry> Read(DebugCustomOptions container)
    {
        var type = container.GetType();
        string category = type.GetCustomAttribute<DebugCategoryAttribute>()?.Category ?? type.Name;
        return [.. from member in type.GetMembers(BindingFlags.Public | BindingFlags.Instance)
            let entry = member.GetCustomAttribute<DebugEntryAttribute>()
            where entry is not null && (!entry.NeedsServer || DebugOptions.HasServer)
            orderby entry.Sort, entry.Line
            select Read(container, member, entry, entry.Category ?? category), .. container.Series];
    }

    static DebugEntry Read(DebugCustomOptions container, MemberInfo member, DebugEntryAttribute entry, string category)
    {
        string name = entry.Name ?? member.Name;
        if (member is MethodInfo method)
        {
            var lamp = entry.Lamp is null ? null
                : container.GetType().GetProperty(entry.Lamp, BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)!.GetMethod!.CreateDelegate<Func<bool>>();
            return new DebugCustomEntryDefinition(name, category, entry.Sort, method.CreateDelegate<Action>(container), lamp);
        }
        var property = (PropertyInfo)member;
        if (property.PropertyType == typeof(bool))
            return new DebugCustomEntryDefinition(name, category, entry.Sort, () => Set(!(bool)Get()!), () => (bool)Get()!);
        return new DebugValueEntry(name, category, entry, property.PropertyType, Get, property.CanWrite ? Set : null);

        // Without wrapping exceptions, so that the panel reports the actual error.
        object? Get() => property.GetMethod!.Invoke(container, BindingFlags.DoNotWrapExceptions, null, null, null);
        void Set(object? value) => property.SetMethod!.Invoke(container, BindingFlags.DoNotWrapExceptions, null, [value], null);
    }
}

/// <summary>A button.</summary>
/// <param name="isOn">The state of a switch.</param>
public sealed class DebugCustomEntryDefinition(string name, string category, int sortPriority, Action callback, Func<bool>? isOn = null)
    : DebugEntry(name, category, sortPriority)
{
    internal Action Callback { get; } = callback;
    internal Func<bool>? IsOn { get; } = isOn;
}
