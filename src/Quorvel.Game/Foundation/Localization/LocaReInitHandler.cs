using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Performance;

namespace Quorvel.Localization;

public static class LocalizationMessages
{
    /// <summary>A server has sent texts, which may be newer than the packaged ones.</summary>
    public sealed record BackendLocalizationLoaded(Locale Locale) : IMessage;
}

/// <summary>Restores the chosen language after a reload, and stores each change of it.</summary>
sealed class LocaReInitHandler : IInitializable, IDisposable
{
    const string Operation = "loca-re-init-handler";

    readonly ILocalizationService localization;
    readonly IUserLocaleSetting userLocale;
    readonly IMessageHubService messageHub;

    public LocaReInitHandler(ILocalizationService localization, IUserLocaleSetting userLocale, IMessageHubService messageHub)
    {
        (this.localization, this.userLocale, this.messageHub) = (localization, userLocale, messageHub);
        localization.OnLanguageChanged += userLocale.SetLocale;
        messageHub.Subscribe<LocalizationMessages.BackendLocalizationLoaded>(m => localization.Switch(m.Locale), this);
    }

    public void Initialize()
    {
        PerformanceTracker.TrackOperation(Operation);
        var locale = userLocale.GetLocale();
        if (locale != localization.CurrentLanguage)
        {
            CoreLogger.Info(LocalizationLoggerTags.Localization_Loader, $"Localization changed! switching locale to {locale}");
            localization.Switch(locale);
        }
        PerformanceTracker.FinishOperation(Operation);
    }

    public void Dispose()
    {
        localization.OnLanguageChanged -= userLocale.SetLocale;
        messageHub.UnsubscribeAll(this);
    }
}
