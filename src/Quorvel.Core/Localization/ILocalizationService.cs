namespace Quorvel.Core;

/// <summary>Provides the game's texts in the player's language.</summary>
public interface ILocalizationService : IDisposable
{
    Locale CurrentLanguage { get; }
    Locale DefaultLanguage { get; }
    List<Locale> AvailableLanguages { get; }

    /// <summary>Raised before the new language's texts are loaded.</summary>
    event Action<Locale> OnLanguageChanged;

    /// <summary>Raised once the language's texts are loaded.</summary>
    event Action<Locale> OnLocalizationLoaded;

    void Switch(Locale language);

    /// <summary>The available locale that best matches the operating system's language.</summary>
    Locale GetMatchingLocaleForSystemLanguage();

    /// <param name="pluralCount">Selects the plural form; 0 for texts without one.</param>
    string GetText(string key, int pluralCount = 0);

    /// <inheritdoc cref="GetText(string, int)"/>
    string GetText(string key, object[] parameters, int pluralCount = 0);

    bool IsValidKey(string? key);
}

/// <summary>Persists the language that the player chose.</summary>
public interface IUserLocaleSetting
{
    void SetLocale(Locale locale);

    Locale GetLocale();
}
