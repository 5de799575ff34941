using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Records;

namespace Quorvel.Localization;

/// <summary>Uses texts that a server sent earlier, so that corrections need no new version of the game. Falls back to the packaged texts.</summary>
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

    /// <summary>Incomplete records count as missing.</summary>
    LocaResponse? ReadCache()
    {
        if (!cache.HasCachedData<LocaResponse>()) return null;
        try
        {
            var response = cache.GetCachedData<LocaResponse>();
            return response?.Translations?.TrueForAll(static t => t is { Key: not null, Values: not null }) == true ? response : null;
        }
        catch (InvalidOperationException) { return null; } // The cache has logged the cause and deleted the file.
    }
}
