using System.Collections;
using Quorvel.Engine;
using Quorvel.InputRestrictions;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.TutorialScenes;

/// <summary>Waits until a button was pressed; what the button does it does as always.</summary>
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

    /// <summary>The button may well outlive its lesson.</summary>
    protected override void OnDestroyed() => button?.OnClick.Remove(OnClick);

    /// <summary>Somebody may have got past the button in another way.</summary>
    protected virtual bool HasPassed(SceneObject pressed) => false;

    /// <summary>The object may come later, and its button later still.</summary>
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
