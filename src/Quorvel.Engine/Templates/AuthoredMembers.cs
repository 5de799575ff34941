using System.Collections.Concurrent;
using System.Reflection;

namespace Quorvel.Engine;

/// <summary>A field or property that files may write.</summary>
sealed class AuthoredMember(MemberInfo member)
{
    /// <summary>As files write it: without a leading underscore, beginning with a small letter.</summary>
    internal string Name { get; } = char.ToLowerInvariant(member.Name.TrimStart('_')[0]) + member.Name.TrimStart('_')[1..];
    internal Type Type { get; } = member is FieldInfo f ? f.FieldType : ((PropertyInfo)member).PropertyType;

    /// <summary>Where an unset reference is looked for.</summary>
    internal Search? From { get; } = member.GetCustomAttribute<AuthoredAttribute>()!.from;

    internal object? Get(object of) => member is FieldInfo f ? f.GetValue(of) : ((PropertyInfo)member).GetValue(of);

    internal void Set(object of, object? value)
    {
        if (member is FieldInfo f) f.SetValue(of, value);
        else ((PropertyInfo)member).SetValue(of, value);
    }

    static readonly ConcurrentDictionary<Type, AuthoredMember[]> byType = new();

    /// <summary>Those of the base classes first.</summary>
    internal static AuthoredMember[] Of(Type type) => byType.GetOrAdd(type, static type =>
    {
        const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        Stack<Type> line = [];
        for (var t = type; t != null; t = t.BaseType) line.Push(t);
        return [.. line.SelectMany(t => t.GetMembers(Own)).Where(m => m.IsDefined(typeof(AuthoredAttribute), false)).Select(m => new AuthoredMember(m))];
    });
}
