namespace Quorvel.Core;

/// <summary>Every text that the game shows, in the player's language.</summary>
public interface ILocalizationService : IDisposable
{
    Locale CurrentLanguage { get; }
    Locale DefaultLanguage { get; }
    List<Locale> AvailableLanguages { get; }

    /// <summary>Raised at once; the new texts follow.</summary>
    event Action<Locale> OnLanguageChanged;

    /// <summary>The texts of the language are there.</summary>
    event Action<Locale> OnLocalizationLoaded;

    void Switch(Locale language);

    /// <summary>The locale that suits the language of the operating system best.</summary>
    Locale GetMatchingLocaleForSystemLanguage();

    /// <param name="pluralCount">Chooses the form of the text; 0 for texts that count nothing.</param>
    string GetText(string key, int pluralCount = 0);

    /// <inheritdoc cref="GetText(string, int)"/>
    string GetText(string key, object[] parameters, int pluralCount = 0);

    bool IsValidKey(string? key);
}

/// <summary>The language that the player chose, kept across starts.</summary>
public interface IUserLocaleSetting
{
    void SetLocale(Locale locale);

    Locale GetLocale();
}
