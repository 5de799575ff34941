using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Alerts;

/// <summary>Prompts for an app rating when the age transition panel closes.</summary>
sealed class AppRatingController(IMessageHubService messageHub, IUiService ui) : IInitializable, IDisposable
{
    public void Initialize() =>
        messageHub.Subscribe<UiMessages.AgeTransitionPanelClosed>(_ => ui.OpenUi(UiViews.Catalogue.AppRatingPopup, UiLayers.Popups), this);

    public void Dispose() => messageHub.UnsubscribeAll(this);
}

public sealed class AppRatingInstaller : Installer
{
    public override void InstallBindings(Binder b) => b.Bind<AppRatingController>().ToSelfAndInterfaces();
}
