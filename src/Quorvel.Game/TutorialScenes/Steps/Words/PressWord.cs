using System.Collections;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.TutorialScenes;

/// <summary>Highlights a button and makes it the only usable element. Continues when it is clicked or has disappeared.</summary>
[AuthoredType("Press")]
sealed class PressWord : WaitForButtonClickStep, IAfterAuthored
{
    const float SecondsToRead = 3;

    [Authored] readonly TutorialObjectKey on;

    /// <summary>A group of objects to touch first. The tutorial panel closes when one of them opens a view. Once none are left, the hand points at the button.</summary>
    [Authored] readonly string handAfter = "";
    [Inject] readonly ITutorialSceneObjectRegistry registry = null!;
    [Inject] readonly IUiService uiService = null!;
    [Inject] readonly IUiRegistry uiRegistry = null!;
    [Inject] readonly IMessageHubService messageHubService = null!;

    bool IsSomethingLeft => registry.GetUiGroupElements(handAfter) is { } group && group.Any(member => member.ActiveInHierarchy);
    bool IsSomethingOpen => uiRegistry.IsAnyUiOpenOnLayer(UiLayers.Popups) || uiRegistry.IsAnyUiOpenOnLayer(UiLayers.Rewards);

    void IAfterAuthored.OnAuthored() => (tutorialObjectId, addAndRemoveFromWhitelist) = (on, true);

    public override IEnumerator Run()
    {
        var hand = handAfter.Length > 0 ? StartRoutine(ShowHandInTheEnd()) : null;
        yield return base.Run();
        StopRoutine(hand);
    }

    IEnumerator ShowHandInTheEnd()
    {
        double isRead = Time.Now + SecondsToRead;
        while (!IsSomethingOpen && (Time.Now < isRead || IsSomethingLeft))
            yield return Polling.Wait;
        yield return TutorialPanelClosing.Run(uiService, messageHubService);
        while (IsSomethingOpen || IsSomethingLeft)
            yield return Polling.Wait;
        uiService.Open(new TutorialPanelUiData { HandStartTutorialObjectId = on, ShowHand = true, IsTap = true });
    }

    protected override bool HasPassed(SceneObject pressed) => !pressed.IsAlive() || !pressed.ActiveInHierarchy;
}
