using System.Collections;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.TutorialScenes;

/// <summary>One button glows, is the only thing that can be touched, and its click leads on. So does its going: nobody waits for it then.</summary>
[AuthoredType("Press")]
sealed class PressWord : WaitForButtonClickStep, IAfterAuthored
{
    const float SecondsToRead = 3;

    [Authored] readonly TutorialObjectKey on;

    /// <summary>A group of things to touch first. The words go when one of them opens something; when nothing is left, the hand shows the button.</summary>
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
