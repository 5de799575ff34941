using System.Globalization;

namespace Quorvel.Debug;

/// <summary>A number, a text or a choice.</summary>
sealed class DebugValueEntry(string name, string category, DebugEntryAttribute entry, Type type, Func<object?> get, Action<object?>? set)
    : DebugEntry(name, category, entry.Sort)
{
    internal bool IsReadOnly => set is null;

    /// <summary>False for texts, which have no next value.</summary>
    internal bool HasSteps => set is not null && type != typeof(string);

    internal string Text => Convert.ToString(get(), CultureInfo.InvariantCulture) ?? "";

    /// <returns>False if the text isn't a valid value. The old one then stays.</returns>
    internal bool TrySet(string text)
    {
        if (type == typeof(string))
            Set(text);
        else if (type.IsEnum && Enum.TryParse(type, text, ignoreCase: true, out object? choice))
            Set(choice);
        else if (!type.IsEnum && double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out double number))
            Set(number);
        else
            return false;
        return true;
    }

    internal void Step(int direction)
    {
        if (!type.IsEnum)
        {
            Set(Convert.ToDouble(get(), CultureInfo.InvariantCulture) + direction * entry.Increment);
            return;
        }
        var values = Enum.GetValues(type);
        int next = Array.IndexOf(values, get()) + direction;
        Set(values.GetValue((next + values.Length) % values.Length));
    }

    void Set(object? value)
    {
        if (value is double number)
            value = Convert.ChangeType(Math.Clamp(number, entry.Min, entry.Max), type, CultureInfo.InvariantCulture);
        set!(value);
    }
}
