using System.Collections;
using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Opens a view and blocks all input until it is loaded.</summary>
public sealed record OpenUiWithInteractionBlockerMessage(IUiDefinition UiDefinition, UiLayerDefinition LayerDefinition, IUiData? UiData = null)
    : IMessage;

/// <summary>Covers the whole screen with a spinner that blocks all input, as long as there are requests for it.</summary>
public sealed class InteractionBlockService(IMessageHubService messageHub, IUiService ui, ICoroutineService coroutines)
    : IInitializable, IDisposable
{
    int interactionBlockCount;

    public void Initialize()
    {
        messageHub.Subscribe<ShowInteractionBlockerMessage>(message => ShowLoadingSpinner(message.Show), this);
        messageHub.Subscribe<OpenUiWithInteractionBlockerMessage>(
            message => coroutines.StartCoroutine(OpenViewWithInteractionBlocker(message)), this);
    }

    public void Dispose() => messageHub.UnsubscribeAll(this);

    void ShowLoadingSpinner(bool show)
    {
        if (show)
        {
            if (interactionBlockCount++ == 0)
                ui.OpenUi(UiViews.Catalogue.LoadingSpinner, UiLayers.InteractionBlock);
            return;
        }
        if (interactionBlockCount == 0)
        {
            CoreLogger.Warning(LoggerGame.Game_Error, "Interaction block counter reached a value below zero. This should not happen!");
            return;
        }
        if (--interactionBlockCount == 0)
            ui.CloseUi(UiViews.Catalogue.LoadingSpinner, UiLayers.InteractionBlock);
    }

    IEnumerator OpenViewWithInteractionBlocker(OpenUiWithInteractionBlockerMessage message)
    {
        ShowLoadingSpinner(true);
        try
        {
            yield return ui.OpenUiAsync(message.UiDefinition, message.LayerDefinition, message.UiData);
        }
        finally
        {
            // A view that fails to open must not lock the player out.
            ShowLoadingSpinner(false);
        }
    }
}
