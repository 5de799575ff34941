using Quorvel.Core;

namespace Quorvel.Localization;

/// <summary>Loads languages that aren't packaged with the game from the asset system.</summary>
public sealed class AssetSystemLocalizationLoader : BaseLocalizationLoader
{
    readonly ResourcesLocalisationLoader resources = new();

    public override void LoadLocalisationData(Locale locale, Action<LocalizationDataCollection> onLoaded, Action? onFailed = null) =>
        resources.LoadLocalisationData(locale, onLoaded, () => LoadAsset(locale, onLoaded, onFailed));

    static void LoadAsset(Locale locale, Action<LocalizationDataCollection> onLoaded, Action? onFailed)
    {
        if (LocalizationSettings.Instance.LocaleToDataCollectionMapping.Find(m => m.Locale == locale) is { } entry)
        {
            entry.Texts.Load().Completed += file => HandleLoadedLocalisationDataCollection(file.Result, onLoaded, onFailed);
            return;
        }
        CoreLogger.Warning(LocalizationLoggerTags.Localization_Loader,
            $"{nameof(AssetSystemLocalizationLoader)}: no asset is mapped to {locale}. The texts may be out of date.");
        onFailed?.Invoke();
    }
}
