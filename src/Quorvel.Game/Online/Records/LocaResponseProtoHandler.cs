using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Localization;
using Quorvel.Performance;
using Quorvel.Records;

namespace Quorvel.Online;

/// <summary>Receives translations that were corrected after the release.</summary>
sealed class LocaResponseProtoHandler(ICacheDataProvider cache, IMessageHubService messageHub, ICheckpointService checkpoints) : BaseProtoHandler<LocaResponse>
{
    protected override void Handle(LocaResponse message, bool isSocketPush)
    {
        checkpoints.Checkpoint("LocaReceived");
        // Compared by name, as parsing would also accept a number.
        if (message.Locale is null || !Enum.GetNames<Locale>().Contains(message.Locale))
        {
            CoreLogger.Error(LoggerGame.Game_Loca, $"Response returned invalid locale: {message.Locale}");
            return;
        }

        string suffix = $"{message.Locale}, Checksum: {message.Checksum}";
        if (message.UseFallback)
        {
            CoreLogger.Log(LoggerGame.Game_Loca, "LocaResponse received. Fallback should be used");
            if (!cache.HasCachedData<LocaResponse>())
                return;
            cache.DeleteCachedData<LocaResponse>();
        }
        else
        {
            CoreLogger.Log(LoggerGame.Game_Loca, $"LocaResponse received. Locale: {suffix}");
            if (message.Translations.Count == 0)
            {
                CoreLogger.Log(LoggerGame.Game_Loca, $"LocaResponse returned no translations. Reusing cached translations. Locale: {suffix}");
                return;
            }

            CoreLogger.Log(LoggerGame.Game_Loca, $"LocaResponse returned new translations. Storing to cache. Locale: {suffix}");
            cache.AddDataToCache(message, message.Checksum ?? "");
        }

        messageHub.Publish(new LocalizationMessages.BackendLocalizationLoaded(Enum.Parse<Locale>(message.Locale)));
    }
}
