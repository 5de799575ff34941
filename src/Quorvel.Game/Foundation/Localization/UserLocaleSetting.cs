using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Localization;

sealed class UserLocaleSetting(ILocalizationService localization) : IUserLocaleSetting
{
    const string PlayerPrefsCurrentLocale = "CurrentLocale";
    const Locale Fallback = Locale.en_DK;

    public void SetLocale(Locale locale)
    {
        if (locale == Locale.Unknown) return;
        Prefs.Set(PlayerPrefsCurrentLocale, locale.ToString());
        Prefs.Save();
    }

    public Locale GetLocale()
    {
        var locale = ReadStored() is not { } stored ? localization.GetMatchingLocaleForSystemLanguage()
            : localization.AvailableLanguages.Contains(stored) ? stored
            : localization.DefaultLanguage;
        if (locale != Locale.Unknown) return locale;
        CoreLogger.Error(LocalizationLoggerTags.Localization_Loader, $"No valid locale selected switching to {Fallback} as fallback");
        return Fallback;
    }

    static Locale? ReadStored()
    {
        string stored = Prefs.GetText(PlayerPrefsCurrentLocale);
        if (stored.Length == 0) return null;
        if (LocaleExtensions.FindLocale(stored) is { } locale) return locale;
        // The file may be edited by hand, or come from a version with more languages, so the stored value isn't deleted.
        CoreLogger.Warning(LocalizationLoggerTags.Localization_Loader, $"The stored locale '{stored}' is invalid; using the device's language.");
        return null;
    }
}
