using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Localization;

/// <summary>Which languages there are. One more is one more file of texts beside this one.</summary>
public sealed class LocalizationSettings : ConfigAsset, IUnfinishedAsset
{
    const string Folder = "Localization/", SettingsPath = Folder + nameof(LocalizationSettings);

    /// <summary>Begins the name of every file of texts.</summary>
    [Authored] public string GeneratedFilesPrefix { get; private set; } = "";

    /// <summary>For players whose language the game does not speak.</summary>
    [Authored] public Locale DefaultLanguage { get; private set; } = Locale.en_DK;

    /// <summary>Who comes from a region without texts of its own gets the locale that stands here for his language.</summary>
    [Authored] public List<Locale> DefaultLanguages { get; private set; } = [];

    /// <summary>As a player looks for his own.</summary>
    public List<Locale> AvailableLanguages => field ??=
        [.. Enum.GetValues<Locale>().Where(l => Packaged.Has(PathOf(l.ToString()))).OrderBy(l => l.ToString(), StringComparer.Ordinal)];

    /// <summary>Switches of the debug panel.</summary>
    public LocaDebugSettings DebugSettings { get; } = new();

    /// <summary>Texts that translators still work on; null where there are none.</summary>
    public LocalizationDataCollection? DevLocaData => field ??=
        Packaged.Load<TextAsset>(PathOf("devLoca")) is { } file ? LocalizationDataCollection.Parse(file) : null;

    /// <summary>Languages whose texts are assets, which can be loaded and dropped.</summary>
    [Authored] public List<LocaleToDataCollection> LocaleToDataCollectionMapping { get; private set; } = [];

    /// <summary>One line a language; <c>tools/texts.py</c> names them all.</summary>
    public IEnumerable<string> Missing =>
        from locale in AvailableLanguages
        let missing = ReadDefaultTexts()!.DataItems.Keys.Except(ReadTexts(locale)!.DataItems.Keys).ToList()
        where missing.Count > 0
        select $"{locale} lacks {missing.Count} texts, which show in English: {string.Join(", ", missing.Take(3))} ...";

    /// <summary>There is such a file. Without one everything has its default.</summary>
    public static bool IsConfigured => Packaged.Has(SettingsPath);

    public static LocalizationSettings Instance => Packaged.Load<LocalizationSettings>(SettingsPath) ?? new();

    internal LocalizationDataCollection? ReadDefaultTexts() => ReadTexts(DefaultLanguage);

    LocalizationDataCollection? ReadTexts(Locale locale) =>
        Packaged.Load<TextAsset>(PathOf(locale.ToString())) is { } file ? LocalizationDataCollection.Parse(file) : null;

    internal string PathOf(string name) => Folder + GeneratedFilesPrefix + name;
}

public sealed class LocaDebugSettings
{
    public bool ShowLocaFromDevJsont { get; set; }
    public bool ShowTranslationWithKey { get; set; }
}

[AuthoredType]
public sealed class LocaleToDataCollection
{
    [Authored] public Locale Locale { get; private set; }
    [Authored] public AssetRef<TextAsset> Texts { get; private set; } = null!;
}
