using System.Collections;
using Quorvel.Crafting;
using Quorvel.Engine;
using Quorvel.InputRestrictions;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.TutorialScenes;

/// <summary>Waits until the crafted spell has been collected. Meanwhile all buttons for this are usable, and the hand points at one of them.</summary>
sealed class WaitForCraftedSpellCollectedStep : TutorialStep
{
    /// <summary>The hand points at the first one that is visible.</summary>
    [Authored] readonly List<string> collectButtonSceneObjectNames = [];
    [Inject] readonly ICraftingDataProvider crafting = null!;
    [Inject] readonly IInputRestrictionService inputRestrictionService = null!;
    [Inject] readonly IInputRestrictionDataProvider inputRestrictions = null!;
    [Inject] readonly ITutorialSceneObjectRegistry registry = null!;
    [Inject] readonly IUiService uiService = null!;

    /// <summary>The button that the hand points at. Collecting the finished part of a queue replaces it with the other one.</summary>
    SceneObject? shown;

    public override IEnumerator Run()
    {
        shown = null;
        foreach (string name in collectButtonSceneObjectNames)
            ShowHand(name, Scenes.FindActive(name));
        while (crafting.IsCraftingInProgress)
        {
            foreach (string name in collectButtonSceneObjectNames)
            {
                if (Scenes.FindActive(name) is not { } button)
                    continue;
                // Only once, because it restarts the button's shine.
                if (!inputRestrictions.IsObjectWhitelisted(button))
                    inputRestrictionService.AddUiElementToWhitelist(button);
                ShowHand(name, button);
            }
            yield return null;
        }
    }

    void ShowHand(string name, SceneObject? button)
    {
        if (button is null || shown is { ActiveInHierarchy: true })
            return;
        shown = button;
        registry.AddUiElement(name, "", button);
        uiService.Open(new TutorialPanelUiData { HandStartTutorialObjectId = name, ShowHand = true, IsTap = true });
    }
}
