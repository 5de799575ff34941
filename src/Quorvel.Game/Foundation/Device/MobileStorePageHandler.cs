using Quorvel.Application;
using Quorvel.Configuration;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Localization;

namespace Quorvel.Device;

/// <summary>Opens the game's store page, if the build's configuration has one.</summary>
sealed class MobileStorePageHandler(DotEnvConfig? config, IMessageHubService messageHub) : IMobileStorePageHandler
{
    public void OpenStorePage()
    {
        if (Uri.TryCreate(config?.AndroidStoreUrl, UriKind.Absolute, out var page) && page.Scheme is "http" or "https")
        {
            App.OpenUrl(page.AbsoluteUri);
            return;
        }
        CoreLogger.Info(LoggerGame.Game_Ui, $"There is no store page: {DotEnvConfig.ANDROID_STORE_URL} is not set.");
        messageHub.Publish(new AlertMessages.ShowInfoMessage(Loca.GetText(LocaKeys.Base.AppRatingPopup.NoStore), null, null));
    }

    // Only mobile stores have an in-app rating prompt; here the store page replaces it.
    public void ShowRating() => OpenStorePage();
}
