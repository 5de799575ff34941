using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Tutorials;

namespace Quorvel.Ui;

public static class PopupQueueMessages
{
    /// <summary>Queues a view. It opens when the popups before it are closed and the queue is enabled.</summary>
    public sealed record QueuePopupMessage(IUiDefinition UiDefinition, UiLayerDefinition UiLayerDefinition, IUiData? UiData = null) : IMessage;

    public sealed record QueuedPopupOpened : IMessage;
    public sealed record QueuedPopupClosed : IMessage;
}

public interface IUiPopupQueueService
{
    /// <summary>The main menu disables the queue while the player is busy elsewhere.</summary>
    void SetEnabled(bool status);
}

/// <summary>Opens queued popups one at a time, and never during a tutorial.</summary>
public sealed class UiPopupQueueService(IUiService ui, IMessageHubService messageHub, ITutorialDataProvider tutorials)
    : IUiPopupQueueService, IInitializable, IDisposable
{
    readonly Queue<PopupQueueMessages.QueuePopupMessage> queuedPopupMessages = new();
    PopupQueueMessages.QueuePopupMessage? openQueuedPopup;
    bool enabled;

    public void Initialize()
    {
        messageHub.Subscribe<PopupQueueMessages.QueuePopupMessage>(OnMessageQueued, this);
        messageHub.Subscribe<TutorialMessages.TutorialFinished>(_ => ShowNextPopupIfAllowed(), this);
        messageHub.Subscribe<GameStateMessages.ChangeStateMessage>(_ => ShowNextPopupIfAllowed(), this);
        ui.UiClosed += OnUiClosed;
    }

    public void Dispose()
    {
        messageHub.UnsubscribeAll(this);
        ui.UiClosed -= OnUiClosed;
    }

    public void SetEnabled(bool status)
    {
        enabled = status;
        ShowNextPopupIfAllowed();
    }

    void OnMessageQueued(PopupQueueMessages.QueuePopupMessage request)
    {
        queuedPopupMessages.Enqueue(request);
        ShowNextPopupIfAllowed();
    }

    void OnUiClosed(IUiDefinition view, UiLayerDefinition layer)
    {
        if (openQueuedPopup is { } open && open.UiDefinition == view && open.UiLayerDefinition == layer)
        {
            openQueuedPopup = null;
            messageHub.Publish(new PopupQueueMessages.QueuedPopupClosed());
        }
        ShowNextPopupIfAllowed();
    }

    void ShowNextPopupIfAllowed()
    {
        if (!enabled || openQueuedPopup is not null || tutorials.IsTutorialRunning() || !queuedPopupMessages.TryDequeue(out var next))
            return;
        messageHub.Publish(new PopupQueueMessages.QueuedPopupOpened());
        openQueuedPopup = next;
        ui.OpenUi(next.UiDefinition, next.UiLayerDefinition, next.UiData);
    }
}
