using System.Collections.Concurrent;
using System.Globalization;
using System.Numerics;
using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Quorvel.Engine;

/// <summary>Parses values written as text: numbers, enumerations, vectors, colours, times, and types with a parse method of their own.</summary>
static class PlainValues
{
    static readonly ConcurrentDictionary<Type, MethodInfo?> parsers = new();

    internal static bool TryParse(Type type, string text, out object? value)
    {
        value = null;
        if (type.IsEnum) return Enum.TryParse(type, text, out value);
        if (type == typeof(bool)) return Found(bool.TryParse(text, out bool b), b, out value);
        if (type == typeof(float)) return Found(TryNumber(text, out float f), f, out value);
        if (type == typeof(double))
            return Found(double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out double d), d, out value);
        if (type.IsPrimitive) return TryConvert(type, text, out value);
        if (type == typeof(Color)) return Found(Color.TryParse(text, out var c), c, out value);
        if (type == typeof(TimeSpan)) return Found(TryTime(text, out var t), t, out value);
        if (type == typeof(Vector2)) return Found(TryNumbers(text, 2, out var v), new Vector2(v[0], v[1]), out value);
        if (type == typeof(Vector3)) return Found(TryNumbers(text, 3, out var v), new Vector3(v[0], v[1], v[2]), out value);
        if (type == typeof(Vector4)) return Found(TryNumbers(text, 4, out var v), new Vector4(v[0], v[1], v[2], v[3]), out value);
        if (type == typeof(RectF)) return Found(TryNumbers(text, 4, out var v), new RectF(v[0], v[1], v[2], v[3]), out value);
        if (type == typeof(RectInt)) return Found(TryNumbers(text, 4, out var v), new RectInt((int)v[0], (int)v[1], (int)v[2], (int)v[3]), out value);
        if (parsers.GetOrAdd(type, FindParser) is { } parser) return TryOwn(parser, text, out value);
        // The game's own numbers and ids, which have a JSON converter.
        return type.IsDefined(typeof(JsonConverterAttribute)) && TryJson(type, text, out value);
    }

    static MethodInfo? FindParser(Type type) =>
        type.GetMethod("TryParse", BindingFlags.Static | BindingFlags.Public, [typeof(string), type.MakeByRefType()])
        ?? type.GetMethod("Parse", BindingFlags.Static | BindingFlags.Public, [typeof(string)]);

    static bool TryOwn(MethodInfo parser, string text, out object? value)
    {
        object?[] arguments = parser.GetParameters().Length == 1 ? [text] : [text, null];
        value = null;
        try
        {
            object? answer = parser.Invoke(null, BindingFlags.DoNotWrapExceptions, null, arguments, null);
            value = arguments.Length == 1 ? answer : (bool)answer! ? arguments[1] : null;
        }
        catch (FormatException) { }
        return value != null;
    }

    static bool Found<T>(bool found, T it, out object? value)
    {
        value = found ? it : null;
        return found;
    }

    internal static bool TryNumber(ReadOnlySpan<char> text, out float number) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out number);

    /// <summary>Parses numbers such as "1,2,3".</summary>
    internal static bool TryNumbers(string text, int count, out float[] numbers)
    {
        numbers = new float[count];
        int found = 0;
        foreach (var part in text.AsSpan().Split(','))
            if (found == count || !TryNumber(text.AsSpan(part), out numbers[found++])) return false;
        return found == count;
    }

    static bool TryTime(string text, out TimeSpan time)
    {
        time = default;
        if (!text.EndsWith('s')) return TimeSpan.TryParse(text, CultureInfo.InvariantCulture, out time);
        if (!TryNumber(text.AsSpan()[..^1], out float seconds)) return false;
        time = TimeSpan.FromSeconds(seconds);
        return true;
    }

    static bool TryConvert(Type type, string text, out object? value)
    {
        value = null;
        try { value = Convert.ChangeType(text, type, CultureInfo.InvariantCulture); }
        catch (Exception e) when (e is FormatException or OverflowException) { }
        return value != null;
    }

    static bool TryJson(Type type, string text, out object? value)
    {
        value = null;
        try { value = new JValue(text).ToObject(type); }
        catch (Exception e) when (e is JsonException or FormatException or OverflowException) { }
        return value != null;
    }
}
