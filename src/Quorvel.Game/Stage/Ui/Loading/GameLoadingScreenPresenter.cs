using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Covers the screen while another context is loaded.</summary>
public sealed class GameLoadingScreenPresenter : AnimatedUiPresenter
{
    [Authored] Text versionText = null!;
    IApplicationService application = null!;
    IMessageHubService messageHub = null!;
    IUiService ui = null!;

    [Inject]
    internal void Inject(IApplicationService applicationService, IMessageHubService messageHubService, IUiService uiService) =>
        (application, messageHub, ui) = (applicationService, messageHubService, uiService);

    protected override void OnLoaded() => versionText.Content = application.GetFullVersionString();

    protected override void OnClosed()
    {
        messageHub.Publish(new UiMessages.LoadingScreenClosed());
        ui.UnloadUi(UiViews.Catalogue.GameLoadingScreen, UiLayers.Loading);
    }
}
