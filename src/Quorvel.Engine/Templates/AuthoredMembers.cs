using System.Collections.Concurrent;
using System.Linq.Expressions;
using System.Reflection;

namespace Quorvel.Engine;

/// <summary>A field or property that files may set.</summary>
sealed class AuthoredMember
{
    const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static readonly ConcurrentDictionary<Type, AuthoredMember[]> marked = new(), plain = new();

    readonly FieldInfo? field;
    readonly PropertyInfo? property;
    object? access;

    AuthoredMember(MemberInfo member)
    {
        string name = member.Name.TrimStart('_');
        Name = char.ToLowerInvariant(name[0]) + name[1..];
        From = member.GetCustomAttribute<AuthoredAttribute>()?.from;
        IsContent = member.IsDefined(typeof(AuthoredContentAttribute));
        property = member as PropertyInfo;
        // Properties without a setter are set through their backing field.
        bool isClosed = property is { SetMethod: null };
        field = isClosed ? member.DeclaringType!.GetField($"<{member.Name}>k__BackingField", Own) : member as FieldInfo;
        Type = property?.PropertyType ?? field!.FieldType;
    }

    /// <summary>The name in files: camel case, without leading underscores.</summary>
    internal string Name { get; }
    internal Type Type { get; }

    /// <summary>Where to search for the object if the reference isn't set.</summary>
    internal Search? From { get; }

    /// <summary>Whether this is a list whose items are direct children of the owner's element.</summary>
    internal bool IsContent { get; }

    internal object? Get(object of) => property != null ? property.GetValue(of) : field!.GetValue(of);

    internal void Set(object of, object? value)
    {
        if (field != null) field.SetValue(of, value);
        else property!.SetValue(of, value);
    }

    /// <summary>Returns accessors that don't box, for members that are animated every frame.</summary>
    internal (Func<object, T> Get, Action<object, T> Set) Access<T>()
    {
        if (access is ValueTuple<Func<object, T>, Action<object, T>> made) return made;
        var (on, value) = (Expression.Parameter(typeof(object)), Expression.Parameter(typeof(T)));
        var owner = Expression.Convert(on, (property ?? (MemberInfo)field!).DeclaringType!);
        var member = field != null ? Expression.Field(owner, field) : Expression.Property(owner, property!);
        var get = Expression.Lambda<Func<object, T>>(member, on).Compile();
        var set = Expression.Lambda<Action<object, T>>(Expression.Assign(member, value), on, value).Compile();
        access = (get, set);
        return (get, set);
    }

    /// <summary>The authored members of a class, starting with those of its base classes.</summary>
    internal static AuthoredMember[] Of(Type type) =>
        marked.GetOrAdd(type, static type => Choose(type, static m => m.IsDefined(typeof(AuthoredAttribute), inherit: false)));

    /// <summary>Assemblies that don't reference the engine can't mark members as authored, so all public members of their classes count.</summary>
    internal static AuthoredMember[] OfRecord(Type type) =>
        Of(type).Length > 0 || KnowsEngine(type.Assembly) ? Of(type) : plain.GetOrAdd(type, static type => Choose(type, IsOpen));

    static bool IsOpen(MemberInfo m) =>
        m is FieldInfo { IsPublic: true, IsInitOnly: false } or PropertyInfo { SetMethod: not null, GetMethod.IsPublic: true };

    static bool KnowsEngine(Assembly assembly)
    {
        var engine = typeof(AuthoredMember).Assembly;
        return assembly == engine || assembly.GetReferencedAssemblies().Any(a => a.Name == engine.GetName().Name);
    }

    static AuthoredMember[] Choose(Type type, Func<MemberInfo, bool> which)
    {
        Stack<Type> line = [];
        for (var t = type; t != null; t = t.BaseType) line.Push(t);
        return [.. line.SelectMany(t => t.GetMembers(Own)).Where(which).Select(m => new AuthoredMember(m))];
    }
}
