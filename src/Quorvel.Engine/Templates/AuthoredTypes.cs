using System.Reflection;

namespace Quorvel.Engine;

/// <summary>The classes that files may name: all components, and those marked for use in files. Files can't create objects of any other class.</summary>
static class AuthoredTypes
{
    static readonly Dictionary<string, List<Type>> byName = [];

    /// <summary>Finds the class of that name that is a <paramref name="kind"/>. Returns null and the fault if there isn't exactly one.</summary>
    internal static Type? Find(string name, Type kind, out string fault)
    {
        fault = "";
        var named = byName.GetValueOrDefault(name, []);
        var fitting = named.FindAll(kind.IsAssignableFrom);
        if (fitting is [var one]) return one;
        fault = fitting.Count > 1 ? $"{string.Join(" and ", fitting)} are both called '{name}'; rename one of them with [AuthoredType(\"another name\")]"
            : named.Count > 0 ? $"'{name}' is not a valid {Spelling.Of(kind)}"
            : $"there is no {Spelling.Of(kind)} '{name}'{Spelling.Guess(name, NamesOf(kind))}";
        return null;
    }

    internal static IEnumerable<string> NamesOf(Type kind) => from t in byName where t.Value.Exists(kind.IsAssignableFrom) select t.Key;

    [OnEngineStart]
    internal static void Reset()
    {
        byName.Clear();
        foreach (var assembly in GameLoop.Options.Assemblies.Prepend(typeof(AuthoredTypes).Assembly).Distinct())
        {
            foreach (var type in assembly.GetTypes())
                if (typeof(Component).IsAssignableFrom(type) || type.IsDefined(typeof(AuthoredTypeAttribute), inherit: true)) Add(type);
            foreach (var data in assembly.GetCustomAttributes<AuthoredDataAttribute>())
                foreach (var type in data.Kind.Assembly.GetTypes())
                    if (data.Kind.IsAssignableFrom(type)) Add(type);
        }
    }

    static void Add(Type type)
    {
        if (type.IsAbstract || type.IsGenericTypeDefinition) return;
        string name = type.GetCustomAttribute<AuthoredTypeAttribute>(inherit: false)?.Name ?? type.Name;
        if (!byName.TryGetValue(name, out var list)) byName[name] = list = [];
        list.Add(type);
    }
}
