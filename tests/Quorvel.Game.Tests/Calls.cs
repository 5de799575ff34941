using System.Reflection;

namespace Quorvel.Tests;

/// <summary>A mock service that records its calls and can raise its events.</summary>
public class Calls : DispatchProxy
{
    readonly Dictionary<string, Delegate?> listeners = [];

    public List<(string Name, object?[] Arguments)> All { get; } = [];

    public static (T Service, Calls Calls) Of<T>() where T : class
    {
        var service = Create<T, Calls>();
        return (service, (Calls)(object)service);
    }

    public void Raise(string name, params object[] arguments) => listeners.GetValueOrDefault(name)?.DynamicInvoke(arguments);

    protected override object? Invoke(MethodInfo? method, object?[]? arguments)
    {
        string name = method!.Name;
        if (name.Split('_') is ["add" or "remove", var its])
        {
            var (known, one) = (listeners.GetValueOrDefault(its), (Delegate)arguments![0]!);
            listeners[its] = name[0] == 'a' ? Delegate.Combine(known, one) : Delegate.Remove(known, one);
        }
        else All.Add((name, arguments!));
        return method.ReturnType is { IsValueType: true } value && value != typeof(void) ? Activator.CreateInstance(value) : null;
    }
}
