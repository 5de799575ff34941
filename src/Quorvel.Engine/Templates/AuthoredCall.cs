using System.Collections.Concurrent;
using System.Reflection;

namespace Quorvel.Engine;

/// <summary>A method that files may call.</summary>
/// <param name="Parameter">Null if the method has none.</param>
/// <param name="Default">The value of an argument that a file omits.</param>
sealed record AuthoredMethod(string Name, Type? Parameter, bool IsOptional, object? Default, MethodInvoker Invoker)
{
    static readonly ConcurrentDictionary<Type, AuthoredMethod[]> byType = new();

    internal static AuthoredMethod[] Of(Type type) => byType.GetOrAdd(type, static type =>
    {
        const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        List<AuthoredMethod> found = [];
        for (var t = type; t != null; t = t.BaseType)
            foreach (var m in t.GetMethods(Own))
                if (m.IsDefined(typeof(AuthoredActionAttribute)) && !found.Exists(f => f.Name == m.Name)) found.Add(Describe(m));
        return [.. found];
    });

    static AuthoredMethod Describe(MethodInfo m) => m.GetParameters() switch
    {
        [] => new(m.Name, null, false, null, MethodInvoker.Create(m)),
        [{ HasDefaultValue: true } p] => new(m.Name, p.ParameterType, true, p.DefaultValue, MethodInvoker.Create(m)),
        [var p] => new(m.Name, p.ParameterType, false, null, MethodInvoker.Create(m)),
        _ => throw new NotSupportedException($"{m.DeclaringType}.{m.Name}: actions called from files can have at most one parameter.")
    };

    internal static IEnumerable<string> NamesOn(object on) =>
        Of(on.GetType()).Concat(on is SceneObject o ? o.components.SelectMany(c => Of(c.GetType())) : []).Select(m => m.Name);

    /// <summary>Calls an action for an animation clip or timeline.</summary>
    internal static void Call(SceneObject on, string name, object? argument)
    {
        if (Find(on, name) is not var (target, method))
        {
            Diagnostics.Warning($"{on.Path} has no action '{name}', which its animation calls.", on);
            return;
        }
        argument ??= method.Default;
        if (argument is string text && method.Parameter is { } wanted && !wanted.IsInstanceOfType(text))
            PlainValues.TryParse(wanted, text, out argument);
        method.Invoke(target, argument);
    }

    internal void Invoke(object target, object? argument)
    {
        try
        {
            if (Parameter == null) Invoker.Invoke(target);
            else Invoker.Invoke(target, argument);
        }
        catch (Exception e) { Diagnostics.Exception(e, target as EngineObject); }
    }

    /// <summary>Finds an action on the object itself or on one of its components.</summary>
    internal static (object Target, AuthoredMethod Method)? Find(object on, string name)
    {
        if (FindOn(on, name) is { } own) return (on, own);
        if (on is not SceneObject o) return null;
        foreach (var c in o.components)
            if (FindOn(c, name) is { } method) return (c, method);
        return null;

        static AuthoredMethod? FindOn(object on, string name)
        {
            foreach (var method in Of(on.GetType()))
                if (method.Name == name) return method;
            return null;
        }
    }
}

/// <summary>A call in a file, such as "#popup.Close" or "#icon.SetActive(false)".</summary>
/// <param name="TakesValue">Whether the value that the list is invoked with is passed as the argument.</param>
sealed record AuthoredCall(object Target, AuthoredMethod Method, object? Argument, bool TakesValue)
{
    internal void Invoke(object? value) => Method.Invoke(Target, TakesValue ? value : Argument);
}
