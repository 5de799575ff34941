using System.Collections;
using Quorvel.Engine;
using Quorvel.InputRestrictions;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.TutorialScenes;

/// <summary>Waits until a button has been pressed. The button works as usual.</summary>
class WaitForButtonClickStep : TutorialStep
{
    [Authored] protected TutorialObjectKey tutorialObjectId;
    [Authored] protected int amount = 1;
    [Authored] protected bool addAndRemoveFromWhitelist;
    [Inject] readonly ITutorialSceneObjectRegistry registry = null!;
    [Inject] readonly IInputRestrictionService inputRestrictionService = null!;
    SceneObject? element;
    DefaultButton? button;
    int timesClicked;

    public override IEnumerator Run()
    {
        yield return Find();
        button!.OnClick.Add(OnClick);
        if (addAndRemoveFromWhitelist)
            inputRestrictionService.AddUiElementToWhitelist(element!);
        yield return Wait.Until(() => timesClicked >= amount || HasPassed(element!));
        if (addAndRemoveFromWhitelist)
            inputRestrictionService.RemoveUiElementFromWhitelist(element!);
    }

    /// <summary>The button may outlive the tutorial.</summary>
    protected override void OnDestroyed() => button?.OnClick.Remove(OnClick);

    /// <summary>Whether the player has got past the button without pressing it.</summary>
    protected virtual bool HasPassed(SceneObject pressed) => false;

    /// <summary>Waits, because the object may be registered later, and its button created later still.</summary>
    IEnumerator Find()
    {
        while (button is null)
        {
            element ??= registry.GetUiElement(tutorialObjectId);
            button = element?.Find<DefaultButton>(Search.Parents);
            if (button is null)
                yield return Polling.Wait;
        }
    }

    void OnClick()
    {
        if (++timesClicked >= amount)
            button!.OnClick.Remove(OnClick);
    }
}
