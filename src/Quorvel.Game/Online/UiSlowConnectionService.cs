using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Online;

/// <summary>Shows that the connection is slow, and asks whether to wait.</summary>
public sealed class UiSlowConnectionService(IMessageHubService messageHub, IUiService ui) : IInitializable, IDisposable
{
    bool isIndicatorShown;

    public void Initialize()
    {
        messageHub.Subscribe<SlowConnectionMessages.ShowSlowConnectionIndicatorMessage>(_ => ShowIndicator(), this);
        messageHub.Subscribe<SlowConnectionMessages.HideSlowConnectionIndicatorMessage>(_ => HideIndicator(), this);
        messageHub.Subscribe<SlowConnectionMessages.ShowSlowConnectionDialogMessage>(
            _ => ui.OpenUi(UiViews.Catalogue.SlowConnectionPopup, UiLayers.AboveEverything), this);
    }

    void ShowIndicator()
    {
        ui.OpenUi(UiViews.Catalogue.SlowConnectionPanel, UiLayers.AboveEverything);
        isIndicatorShown = true;
    }

    void HideIndicator()
    {
        if (!isIndicatorShown)
            return;
        ui.CloseUi(UiViews.Catalogue.SlowConnectionPanel, UiLayers.AboveEverything);
        isIndicatorShown = false;
    }

    public void Dispose()
    {
        messageHub.UnsubscribeAll(this);
        isIndicatorShown = false;
    }
}
