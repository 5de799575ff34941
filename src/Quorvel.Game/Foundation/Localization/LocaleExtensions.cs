using Quorvel.Core;

namespace Quorvel.Localization;

static class LocaleExtensions
{
    /// <returns>null unless the string is exactly a locale's name: Enum.TryParse would also accept numbers and surrounding whitespace.</returns>
    internal static Locale? FindLocale(string name) => Enum.TryParse<Locale>(name, out var locale) && locale.ToString() == name ? locale : null;

    /// <summary>"de" for de_DE.</summary>
    internal static string GetLanguage(this Locale locale) => locale.ToString().Split('_')[0];

    // The index of the plural form for a count, in languages with a single form and in those with singular and plural.
    internal static int NoPlural(int count) => 0;
    internal static int SimplePlural(int count) => count == 1 ? 0 : 1;

    /// <param name="systemLanguage">A two-letter code. Some languages map to a related one that their speakers can read.</param>
    internal static Locale ToLocale(string systemLanguage) => systemLanguage switch
    {
        "ar" => Locale.ar_AE,
        "bg" => Locale.bg_BG,
        "ca" or "es" => Locale.es_ES,
        "cs" => Locale.cs_CZ,
        "da" => Locale.da_DK,
        "de" => Locale.de_DE,
        "el" => Locale.el_GR,
        "en" => Locale.en_DK,
        "fi" => Locale.fi_FI,
        "fr" => Locale.fr_FR,
        "he" => Locale.he_IL,
        "hr" or "sr" or "bs" => Locale.hr_HR,
        "hu" => Locale.hu_HU,
        "id" => Locale.id_ID,
        "it" => Locale.it_IT,
        "ja" => Locale.ja_JP,
        "ko" => Locale.ko_KR,
        "lt" => Locale.lt_LT,
        "nb" or "nn" or "no" => Locale.nb_NO,
        "nl" => Locale.nl_NL,
        "pl" => Locale.pl_PL,
        "pt" => Locale.pt_PT,
        "ro" => Locale.ro_RO,
        "ru" => Locale.ru_RU,
        "sk" => Locale.sk_SK,
        "sl" => Locale.sl_SI,
        "sv" => Locale.sv_SE,
        "th" => Locale.th_TH,
        "tr" => Locale.tr_TR,
        "zh" => Locale.zh_CN,
        _ => Locale.Unknown,
    };
}
