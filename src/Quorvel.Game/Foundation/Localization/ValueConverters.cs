using Quorvel.Core;

namespace Quorvel.Localization;

/// <summary>Decides what is finally shown for a key.</summary>
public interface IValueConverter
{
    /// <param name="value">The text found, or null if there is none.</param>
    string ConvertValue(string key, string? value, int pluralCount);
}

public sealed class DefaultValueConverter : IValueConverter
{
    public string ConvertValue(string key, string? value, int pluralCount) => string.IsNullOrEmpty(value) ? key : value;
}

/// <summary>Marks missing texts, and applies the debug panel's settings.</summary>
public sealed class DebugValueConverter(LocalizationSettings settings) : IValueConverter
{
    readonly HashSet<string> missing = [];

    public string ConvertValue(string key, string? value, int pluralCount)
    {
        if (settings.DebugSettings.ShowLocaFromDevJsont)
        {
            if (settings.DevLocaData is not { } texts) return "Could not load devloca. Please start manually.";
            value = texts.GetItem(key)?.GetForm(pluralCount);
        }
        if (string.IsNullOrEmpty(value))
        {
            if (missing.Add(key)) CoreLogger.Warning(LocalizationLoggerTags.Localization_Service, $"There is no text for '{key}'.");
            return key + " | missing";
        }
        return settings.DebugSettings.ShowTranslationWithKey ? $"{value} | {key}" : value;
    }
}

/// <summary>Replaces all localised texts, so that hard-coded ones stand out.</summary>
public sealed class FindHardcodedTextValueConverter : IValueConverter
{
    public string ConvertValue(string key, string? value, int pluralCount) => "%%%";
}
