using System.Globalization;
using Quorvel.Core;

namespace Quorvel.Localization;

/// <summary>Puts parameters into a text.</summary>
public interface IValueFormatter
{
    string FormatValue(string translatedText, object[] parameters);
}

/// <summary>Shows them as they are.</summary>
public sealed class DefaultValueFormatter : IValueFormatter
{
    public string FormatValue(string translatedText, object[] parameters) => Fill(translatedText, parameters);

    /// <summary>A slip of a translator costs the numbers, not the screen.</summary>
    internal static string Fill(string text, params object[] parameters)
    {
        try { return string.Format(CultureInfo.CurrentCulture, text, parameters); }
        catch (FormatException)
        {
            CoreLogger.Warning(LocalizationLoggerTags.Localization_Service, $"Formatting of {text} did not work.");
            return text;
        }
    }
}

/// <summary>Shows every number in its short form.</summary>
public sealed class CustomValueFormatter : IValueFormatter
{
    /// <param name="parameters">Numbers in it are replaced by their texts: whoever keeps the array gives a copy.</param>
    public string FormatValue(string translatedText, object[] parameters)
    {
        for (int i = 0; i < parameters.Length; i++)
        {
            if (parameters[i] is short or ushort or uint or ulong or decimal)
                CoreLogger.Warning(LocalizationLoggerTags.Localization_Service,
                    $"Unhandled number variable type {parameters[i].GetType().Name} in localized text '{translatedText}'.");
            parameters[i] = parameters[i] switch
            {
                int n => NumberLocalization.ToSimpleValue(n),
                long n => NumberLocalization.ToSimpleValue(n),
                float n => NumberLocalization.ToSimpleValue(n),
                double n => NumberLocalization.ToSimpleValue(n),
                var other => other,
            };
        }
        return DefaultValueFormatter.Fill(translatedText, parameters);
    }
}
