using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Records;

namespace Quorvel.Localization;

public enum LocalizationLoggerTags
{
    Localization_Service = 0,
    Localization_Component = 1,
    Localization_Loader = 2,
}

public interface ILocalisationLoader
{
    void LoadLocalisationData(Locale locale, Action<LocalizationDataCollection> onLoaded, Action? onFailed = null);
}

public abstract class BaseLocalizationLoader : ILocalisationLoader
{
    public abstract void LoadLocalisationData(Locale locale, Action<LocalizationDataCollection> onLoaded, Action? onFailed = null);

    private protected static void HandleLoadedLocalisationDataCollection(
        TextAsset? file, Action<LocalizationDataCollection> onLoaded, Action? onFailed)
    {
        LocalizationDataCollection? texts = null;
        try { texts = file == null ? null : LocalizationDataCollection.Parse(file); }
        catch (FormatException e) { CoreLogger.Error(LocalizationLoggerTags.Localization_Loader, e.Message); }

        if (texts == null)
        {
            onFailed?.Invoke();
            return;
        }
        // What the translators have not met yet is better read in English than not at all.
        var settings = LocalizationSettings.Instance;
        if (file!.Name != settings.DefaultLanguage.ToString() && settings.ReadDefaultTexts() is { } english) texts.Complete(english);
        onLoaded(texts);
    }
}

/// <summary>The texts that come with the game, there within the call.</summary>
public class ResourcesLocalisationLoader : BaseLocalizationLoader
{
    public override void LoadLocalisationData(Locale locale, Action<LocalizationDataCollection> onLoaded, Action? onFailed = null) =>
        LoadImpl(onLoaded, onFailed, LocalizationSettings.Instance.PathOf(locale.ToString()));

    protected virtual void LoadImpl(Action<LocalizationDataCollection> onLoaded, Action? onFailed, string path) =>
        HandleLoadedLocalisationDataCollection(Packaged.Load<TextAsset>(path), onLoaded, onFailed);
}

/// <summary>Does not hold up the frame in which it is asked.</summary>
public sealed class ResourcesLocalisationLoaderAsync : ResourcesLocalisationLoader
{
    protected override void LoadImpl(Action<LocalizationDataCollection> onLoaded, Action? onFailed, string path) =>
        MainThread.Post(() => base.LoadImpl(onLoaded, onFailed, path));
}

/// <summary>For languages that do not come with the game: what it lacks is looked for among the assets.</summary>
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

/// <summary>Texts that a server sent earlier, so that a slip needs no new version of the game; without such the game's own.</summary>
public sealed class BackendLocalisationLoader(ICacheDataProvider cache) : ILocalisationLoader
{
    readonly ResourcesLocalisationLoader fallback = new();

    public void LoadLocalisationData(Locale locale, Action<LocalizationDataCollection> onLoaded, Action? onFailed = null)
    {
        if (ReadCache() is not { } response)
            CoreLogger.Log(LoggerGame.Game_Loca, $"No locale data in cache. Use FE translations: {locale}");
        else if (response.Locale != locale.ToString())
            CoreLogger.Log(LoggerGame.Game_Loca, $"Cache contains different locale. Use FE translations: {locale}");
        else
        {
            CoreLogger.Log(LoggerGame.Game_Loca, $"Use cached BE translations: {locale}");
            var texts = new LocalizationDataCollection();
            foreach (var t in response.Translations) texts.SetKey(t.Key!, new([.. t.Values]));
            onLoaded(texts);
            return;
        }
        fallback.LoadLocalisationData(locale, onLoaded, onFailed);
    }

    /// <summary>A record with gaps counts as none.</summary>
    LocaResponse? ReadCache()
    {
        if (!cache.HasCachedData<LocaResponse>()) return null;
        try
        {
            var response = cache.GetCachedData<LocaResponse>();
            return response?.Translations?.TrueForAll(static t => t is { Key: not null, Values: not null }) == true ? response : null;
        }
        catch (InvalidOperationException) { return null; } // The cache has said why, and thrown the file away.
    }
}

public sealed class LocaCacheHandler(ICacheDataProvider cache) : JsonCacheDataHandler<LocaResponse>(cache);
