using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Localization;

/// <summary>The available languages. To add one, put its text file beside this file.</summary>
public sealed class LocalizationSettings : ConfigAsset, IUnfinishedAsset
{
    const string Folder = "Localization/", SettingsPath = Folder + nameof(LocalizationSettings);

    /// <summary>The prefix of the text files' names.</summary>
    [Authored] public string GeneratedFilesPrefix { get; private set; } = "";

    /// <summary>Used if the player's language isn't available.</summary>
    [Authored] public Locale DefaultLanguage { get; private set; } = Locale.en_DK;

    /// <summary>One locale for each language, used for players from regions without texts of their own.</summary>
    [Authored] public List<Locale> DefaultLanguages { get; private set; } = [];

    /// <summary>The locales that have a text file, sorted by name.</summary>
    public List<Locale> AvailableLanguages => field ??=
        [.. Enum.GetValues<Locale>().Where(l => Packaged.Has(PathOf(l.ToString()))).OrderBy(l => l.ToString(), StringComparer.Ordinal)];

    /// <summary>Set in the debug panel.</summary>
    public LocaDebugSettings DebugSettings { get; } = new();

    /// <summary>Texts still being translated; null if there is no such file.</summary>
    public LocalizationDataCollection? DevLocaData => field ??=
        Packaged.Load<TextAsset>(PathOf("devLoca")) is { } file ? LocalizationDataCollection.Parse(file) : null;

    /// <summary>Languages whose texts are loaded from the asset system.</summary>
    [Authored] public List<LocaleToDataCollection> LocaleToDataCollectionMapping { get; private set; } = [];

    /// <summary>One line for each incomplete language. <c>tools/texts.py</c> lists all missing texts.</summary>
    public IEnumerable<string> Missing =>
        from locale in AvailableLanguages
        let missing = ReadDefaultTexts()!.DataItems.Keys.Except(ReadTexts(locale)!.DataItems.Keys).ToList()
        where missing.Count > 0
        select $"{locale} is missing {missing.Count} texts, which are shown in English: {string.Join(", ", missing.Take(3))} ...";

    /// <summary>Whether the settings file exists. Without it, all settings have their defaults.</summary>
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
