using System.Globalization;
using Quorvel.Core;

namespace Quorvel.Localization;

/// <summary>Inserts parameters into a text.</summary>
public interface IValueFormatter
{
    string FormatValue(string translatedText, object[] parameters);
}

/// <summary>Inserts the parameters unchanged.</summary>
public sealed class DefaultValueFormatter : IValueFormatter
{
    public string FormatValue(string translatedText, object[] parameters) => Fill(translatedText, parameters);

    /// <summary>Returns the text unformatted if its placeholders are invalid, so that a translation error can't break a screen.</summary>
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

/// <summary>Shows numbers in their short form.</summary>
public sealed class CustomValueFormatter : IValueFormatter
{
    /// <param name="parameters">Modified in place: numbers are replaced by their texts.</param>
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
