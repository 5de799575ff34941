using Quorvel.Core;

namespace Quorvel.Data.Tests;

/// <summary>A localisation that returns the keys instead of texts, with the plural count.</summary>
sealed class KeysAsTexts : ILocalizationService
{
    public Locale CurrentLanguage { get; private set; } = Locale.en_GB;
    public Locale DefaultLanguage => Locale.en_GB;
    public List<Locale> AvailableLanguages => [Locale.en_GB, Locale.da_DK];

    public event Action<Locale> OnLanguageChanged = delegate { };
    public event Action<Locale> OnLocalizationLoaded = delegate { };

    public void Switch(Locale language)
    {
        CurrentLanguage = language;
        OnLanguageChanged(language);
        OnLocalizationLoaded(language);
    }

    public Locale GetMatchingLocaleForSystemLanguage() => DefaultLanguage;
    public string GetText(string key, int pluralCount = 0) => pluralCount == 0 ? key : $"{key} x {pluralCount}";
    public string GetText(string key, object[] parameters, int pluralCount = 0) => $"{GetText(key, pluralCount)} {string.Join(", ", parameters)}";
    public bool IsValidKey(string? key) => true;

    public void Dispose()
    {
    }
}
