using System.Globalization;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.ErrorTracking;

namespace Quorvel.Localization;

/// <summary>Loads the texts and number formats first, so that later start-up errors are shown in the player's language.</summary>
sealed class LocaInitHandler(
    CoreLocalizationService localization,
    ILocalisationLoader loader,
    IUserLocaleSetting userLocale,
    IErrorTrackingHandler? errorTracking = null) : IInitializable
{
    static readonly LocalLogger log = new(LocalizationLoggerTags.Localization_Loader);

    public void Initialize()
    {
        var settings = LocalizationSettings.Instance;
        localization.Init(settings.DefaultLanguage, settings.AvailableLanguages, loader);
        localization.SetConverter(new CustomValueFormatter(), new DebugValueConverter(settings));

        var locale = userLocale.GetLocale();
        log.Info($"Switching locale to {locale}");
        localization.Switch(locale);

        SetCulture(localization.OsLanguage);
        TellErrorTracking();
    }

    /// <summary>Numbers and dates follow the device's settings, whatever the game's language.</summary>
    static void SetCulture(string language)
    {
        log.Log($"DeviceInfo language={language} region={App.Info.Country}");
        language = language.Replace('_', '-');
        try { App.Culture = CultureInfo.GetCultureInfo(language, predefinedOnly: true); }
        catch (CultureNotFoundException e)
        {
            log.Warning("device language is no valid or supported culture: " + e.Message);
            // If only the country is unknown, use the language alone.
            App.Culture = CultureInfo.GetCultures(CultureTypes.NeutralCultures).FirstOrDefault(c => c.Name == language.Split('-')[0])
                ?? CultureInfo.GetCultureInfo("en-DK");
        }
        CultureInfo.CurrentUICulture = App.Culture;
        log.Info($"Setting CultureInfo.CurrentCulture to {App.Culture}");
    }

    void TellErrorTracking()
    {
        log.Info("Updating Error Tracking Keys");
        if (errorTracking == null)
        {
            log.Log("Error Tracking not initialized can't set keys");
            return;
        }
        try
        {
            errorTracking.SetCustomKey("OS Language", localization.OsLanguage);
            errorTracking.SetCustomKey("OS Region", App.Info.Country);
            errorTracking.SetCustomKey("Current Culture", App.Culture.Name);
            errorTracking.SetCustomKey("Selected Locale", localization.CurrentLanguage.ToString());
        }
        catch (Exception e) { log.Warning($"Could not update the error tracking keys: {e}"); }
    }
}
