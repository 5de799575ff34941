using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Localization;

/// <param name="osLanguage">The device's language, such as "de-DE"; null to ask the operating system.</param>
public sealed class CoreLocalizationService(string? osLanguage = null) : ILocalizationService
{
    IValueFormatter formatter = new DefaultValueFormatter();
    IValueConverter converter = new DefaultValueConverter();
    ILocalisationLoader? loader;
    LocalizationDataCollection? texts;

    internal string OsLanguage =>
        osLanguage ?? (App.Info.Country.Length > 0 ? $"{App.Info.Language}-{App.Info.Country}" : App.Info.Language);

    public Locale CurrentLanguage { get; private set; }
    public Locale DefaultLanguage { get; private set; }
    public List<Locale> AvailableLanguages { get; private set; } = [];

    public event Action<Locale>? OnLanguageChanged;
    public event Action<Locale>? OnLocalizationLoaded;

    /// <summary>Sets the service behind the static accessor, for code without a container. Runs at every start of the game.</summary>
    [OnEngineStart]
    internal static void Install() => LocalizationService.SetLocalizationServiceImplementation(new CoreLocalizationService());

    /// <summary>Doesn't load any texts yet.</summary>
    public void Init(Locale defaultLanguage, List<Locale> availableLanguages, ILocalisationLoader loader) =>
        (DefaultLanguage, AvailableLanguages, this.loader) = (defaultLanguage, availableLanguages, loader);

    public void SetConverter(IValueFormatter valueFormatter, IValueConverter valueConverter) =>
        (formatter, converter) = (valueFormatter, valueConverter);

    /// <summary>If loading fails, the previous texts stay.</summary>
    public void Switch(Locale language)
    {
        CurrentLanguage = language;
        OnLanguageChanged?.Invoke(language);
        loader?.LoadLocalisationData(language, loaded =>
        {
            texts = loaded;
            UpdateComponents();
            OnLocalizationLoaded?.Invoke(language);
        });
    }

    /// <summary>Includes inactive components, which would otherwise reappear in the old language.</summary>
    static void UpdateComponents()
    {
        List<LocalizedComponent> all = [];
        Components.All(all, inactive: true);
        foreach (var component in all) component.UpdateComponent();
    }

    public bool IsValidKey(string? key) => !string.IsNullOrEmpty(key) && texts?.ContainsKey(key) == true;

    public string GetText(string key, int pluralCount = 0)
    {
        if (!IsValidKey(key)) return converter.ConvertValue(key, null, pluralCount);
        return texts!.GetItem(key)!.GetForm(pluralCount) is { } form ? converter.ConvertValue(key, form, pluralCount) : key;
    }

    public string GetText(string key, object[] parameters, int pluralCount = 0) =>
        formatter.FormatValue(GetText(key, pluralCount), parameters);

    public Locale GetMatchingLocaleForSystemLanguage()
    {
        string system = OsLanguage.Replace('-', '_');
        if (LocaleExtensions.FindLocale(system) is { } exact && AvailableLanguages.Contains(exact)) return exact;

        string language = system.Split('_')[0];
        foreach (var locale in LocalizationSettings.Instance.DefaultLanguages.Concat(AvailableLanguages))
            if (locale.GetLanguage().Contains(language, StringComparison.Ordinal) && AvailableLanguages.Contains(locale)) return locale;

        var spoken = LocaleExtensions.ToLocale(App.SystemLanguage);
        return AvailableLanguages.Contains(spoken) ? spoken : DefaultLanguage;
    }

    /// <summary>Called when the game ends. The instance itself stays available to late callers.</summary>
    public void Dispose()
    {
        SetConverter(new DefaultValueFormatter(), new DefaultValueConverter());
        (OnLanguageChanged, OnLocalizationLoaded) = (null, null);
        (CurrentLanguage, DefaultLanguage, AvailableLanguages) = (Locale.Unknown, Locale.Unknown, []);
    }
}
