using Quorvel.Application;
using Quorvel.Configuration;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Localization;

namespace Quorvel.Device;

/// <summary>Leads to the game's page in a store, if a build names one.</summary>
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

    // Stores on phones ask in the middle of the game. Here the page is all there is.
    public void ShowRating() => OpenStorePage();
}
