using System.Collections;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.TutorialScenes;

/// <summary>Shows a speaking character, a hand, or both.</summary>
class ShowTutorialPanelStep : TutorialStep
{
    [Authored] protected TutorialPanelUiData data = new();
    [Inject] readonly IUiService uiService = null!;
    [Inject] readonly IMessageHubService messageHubService = null!;
    [Inject] readonly ITutorialSceneObjectRegistry registry = null!;
    int speechBubbleIndex;

    public override IEnumerator Run()
    {
        yield return Wait.EndOfFrame;
        yield return Wait.EndOfFrame;
        if (data.ShowHand && (data.IsTap || data.IsDrag))
            yield return Wait.Until(() => IsVisible(data.HandStartTutorialObjectId));
        if (data.ShowHand && data.IsDrag)
            yield return Wait.Until(IsTargetVisible);
        yield return uiService.OpenUiAsync(UiViews.Catalogue.TutorialPanel, UiLayers.Tutorial, data);
        if (data.WaitOnSpeechBubbles)
            yield return TurnPages();
    }

    /// <summary>Looked up each time, because the object may be registered later.</summary>
    bool IsVisible(string key) => registry.GetUiElement(key) is { ActiveInHierarchy: true };

    /// <summary>A drag can have several targets, whose keys have a common prefix.</summary>
    bool IsTargetVisible() => registry.GetAllUiElements().Any(
        entry => entry.Key.StartsWith(data.HandTargetTutorialObjectId, StringComparison.Ordinal) && entry.Value.IsAlive() && entry.Value.ActiveInHierarchy);

    IEnumerator TurnPages()
    {
        while (true)
        {
            yield return Wait.Seconds(data.WaitTimeToClose);
            yield return Wait.Until(Touches.HasNew);
            if (speechBubbleIndex >= data.TutorialTextKeys.Count - 1)
                break;
            messageHubService.Publish(new TutorialMessages.ShowNextSpeechBubble(++speechBubbleIndex));
            yield return Wait.Until(Touches.AreAllReleased);
        }

        if (data.IgnoreClose)
            messageHubService.Publish(new TutorialMessages.HideSpeechBubble());
        else
            yield return TutorialPanelClosing.Run(uiService, messageHubService);
        yield return null;
    }
}
