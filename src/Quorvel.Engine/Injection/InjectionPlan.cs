using System.Collections.Concurrent;
using System.Reflection;

namespace Quorvel.Engine;

/// <summary>The service that a parameter or field requires.</summary>
sealed class Dependency
{
    readonly ParameterInfo? parameter;
    readonly FieldInfo? field;
    readonly bool isOptional;
    bool? isNullable;

    internal Dependency(ParameterInfo p) : this(p.ParameterType, p.GetCustomAttribute<InjectAttribute>())
    {
        parameter = p;
        isOptional |= p.HasDefaultValue;
    }

    internal Dependency(FieldInfo f) : this(f.FieldType, f.GetCustomAttribute<InjectAttribute>()) => field = f;

    Dependency(Type type, InjectAttribute? by) => (Type, Id, isOptional) = (type, by?.Id, by is { Optional: true });

    internal Type Type { get; }
    internal object? Id { get; }

    /// <summary>Whether it may be missing. Nullability is only checked when a service is missing, because that is slow.</summary>
    internal bool IsOptional => isOptional || (isNullable ??= IsNullable());
    internal object? Default => parameter is { HasDefaultValue: true } p ? p.DefaultValue : null;

    bool IsNullable()
    {
        var context = new NullabilityInfoContext();
        return (field != null ? context.Create(field) : context.Create(parameter!)).WriteState == NullabilityState.Nullable;
    }
}

/// <summary>The cached constructor, fields and methods with which objects of a class are created and injected.</summary>
sealed class InjectionPlan
{
    const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
    static readonly ConcurrentDictionary<Type, InjectionPlan> plans = new();

    readonly Type type;
    (ConstructorInfo How, Dependency[] Needs)? constructor;

    /// <summary>Base classes first.</summary>
    internal readonly (FieldInfo How, Dependency Needs)[] Fields;

    /// <summary>Base classes first; an overridden method is included once.</summary>
    internal readonly (MethodInfo How, Dependency[] Needs)[] Methods;

    InjectionPlan(Type type)
    {
        this.type = type;
        List<(FieldInfo, Dependency)> fields = [];
        List<(MethodInfo How, Dependency[])> methods = [];
        Stack<Type> line = [];
        for (var t = type; t != null && t != typeof(object) && t != typeof(Component); t = t.BaseType) line.Push(t);
        foreach (var t in line)
        {
            foreach (var f in t.GetFields(Own))
                if (f.IsDefined(typeof(InjectAttribute))) fields.Add((f, new(f)));
            foreach (var m in t.GetMethods(Own))
                if (m.IsDefined(typeof(InjectAttribute), false) && !methods.Exists(o => o.How.GetBaseDefinition() == m.GetBaseDefinition()))
                    methods.Add((m, NeedsOf(m)));
        }
        (Fields, Methods) = ([.. fields], [.. methods]);
    }

    internal static InjectionPlan Of(Type type) => plans.GetOrAdd(type, static t => new(t));

    internal (ConstructorInfo How, Dependency[] Needs) Constructor => constructor ??= type.GetConstructors() switch
    {
        [var only] => (only, NeedsOf(only)),
        { Length: 0 } => throw new InjectionException($"{type.Name} has no public constructor."),
        _ => throw new InjectionException($"{type.Name} has several public constructors.")
    };

    static Dependency[] NeedsOf(MethodBase method) => [.. method.GetParameters().Select(p => new Dependency(p))];
}
