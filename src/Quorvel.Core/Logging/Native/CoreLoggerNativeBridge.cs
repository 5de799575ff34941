using System.Collections.Concurrent;
using Newtonsoft.Json;

namespace Quorvel.Core;

/// <summary>Lets a device's native code write to this log: it calls these methods by name and passes each line as JSON.</summary>
public sealed class CoreLoggerNativeBridge
{
    static readonly ConcurrentDictionary<string, Type> EnumTypes = [];

    public static class CoreLoggerNativeExposedApi
    {
        public const string Verbose = nameof(Native_CoreLogger_Verbose);
        public const string Log = nameof(Native_CoreLogger_Log);
        public const string Info = nameof(Native_CoreLogger_Info);
        public const string Warning = nameof(Native_CoreLogger_Warning);
        public const string Error = nameof(Native_CoreLogger_Error);
    }

    /// <summary>Verbose lines are dropped, but unknown tags are still reported.</summary>
    public void Native_CoreLogger_Verbose(string json) => ParseMessage(json);

    public void Native_CoreLogger_Log(string json)
    {
        if (ParseMessage(json) is ({ } tag, var message))
            CoreLogger.Log(tag, message, null);
    }

    public void Native_CoreLogger_Info(string json)
    {
        if (ParseMessage(json) is ({ } tag, var message))
            CoreLogger.Info(tag, message, null);
    }

    public void Native_CoreLogger_Warning(string json)
    {
        if (ParseMessage(json) is ({ } tag, var message))
            CoreLogger.Warning(tag, message, null);
    }

    public void Native_CoreLogger_Error(string json)
    {
        if (ParseMessage(json) is ({ } tag, var message))
            CoreLogger.Error(tag, message, null);
    }

    static (LogTag? Tag, string? Message) ParseMessage(string json)
    {
        if (string.IsNullOrEmpty(json)
            || JsonConvert.DeserializeObject<NativeLoggerMessage>(json) is not { EnumType: { } name, Tag: { } tag, Message: { } message }
            || GetEnumType(name) is not { } enumType)
            return default;

        try
        {
            return (LogTag.Of((Enum)Enum.Parse(enumType, tag)), message);
        }
        catch (Exception failure) when (failure is ArgumentException or OverflowException)
        {
            CoreLogger.Warning(
                CoreLoggerTags.CoreLogger_Native,
                $"Could not parse: {enumType.FullName}.{tag}\nPlease check that the native tags match the enumeration. {failure.Message}");
            return default;
        }
    }

    static Type? GetEnumType(string name)
    {
        if (EnumTypes.TryGetValue(name, out var known))
            return known;

        // The name is untrusted: it may only select a loaded enumeration. With a comma, it could name an assembly to load.
        var isPlainName = !name.Contains(',');
        foreach (var assembly in isPlainName ? AppDomain.CurrentDomain.GetAssemblies() : [])
        {
            if (assembly.GetType(name) is { IsEnum: true } type)
                return EnumTypes[name] = type;
        }

        CoreLogger.Warning(CoreLoggerTags.CoreLogger_Native, $"[NativeLogger] Could not find type: {name}");
        return null;
    }

    /// <param name="EnumType">The full name of a tag enumeration.</param>
    sealed record NativeLoggerMessage(string? EnumType, string? Tag, string? Message);
}
