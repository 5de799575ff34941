using System.Text;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.InputRestrictions;
using Quorvel.Tutorials;

namespace Quorvel.Debug;

/// <summary>Shows over the game which step of a tutorial is waiting, and what it allows the player to touch. Off until enabled in the debug panel.</summary>
sealed class TutorialDebugUi : Component
{
    [Authored] readonly SceneObject box = null!, registryBox = null!;
    [Authored] readonly DebugButton stopAndFinish = null!, finishAll = null!, close = null!, toggleRegistry = null!;
    [Authored] readonly Text state = null!, registeredObjects = null!;

    [Inject] readonly ITutorialService tutorials = null!;
    [Inject] readonly ITutorialSceneObjectRegistry registry = null!;
    [Inject] readonly InputRestrictionModel restrictions = null!;

    readonly StringBuilder lines = new();
    bool showsRegistry;

    protected override void OnCreated()
    {
        stopAndFinish.Show("Stop And Finish", DebugPanelView.Plain, DebugTutorialOptions.Instance.StopAndFinishTutorial);
        finishAll.Show("Finish All", DebugPanelView.Plain, DebugTutorialOptions.Instance.FinishAllTutorials);
        close.Show("Close", DebugPanelView.Plain, () => Enabled = false);
        toggleRegistry.Show("Toggle Tutorial GO Registry", DebugPanelView.Plain, () => showsRegistry = !showsRegistry);
    }

    protected override void OnDisabled()
    {
        box.SetActive(false);
        registryBox.SetActive(false);
    }

    protected override void OnUpdate(float dt)
    {
        var step = tutorials.CurrentTutorialStep;
        box.SetActive(step is not null);
        registryBox.SetActive(step is not null && showsRegistry);
        if (step is null)
            return;

        lines.Clear().Append("GO: ").AppendLine(step.Name).Append(tutorials.CurrentTutorialStepIndex).Append(": ").AppendLine(step.GetType().Name);
        AddFlag(nameof(restrictions.IsPanningEnabled), restrictions.IsPanningEnabled);
        AddFlag(nameof(restrictions.IsZoomingEnabled), restrictions.IsZoomingEnabled);
        AddFlag(nameof(restrictions.AreUiObjectsInteractable), restrictions.AreUiObjectsInteractable);
        AddFlag(nameof(restrictions.IsUiDraggingEnabled), restrictions.IsUiDraggingEnabled);
        lines.AppendLine().AppendLine("Whitelisted Ui Elements");
        foreach (var element in restrictions.WhitelistedUiElements)
            lines.AppendLine(element.Name);
        if (restrictions.WhitelistedUiElements.Count == 0)
            lines.AppendLine("None");
        state.Content = lines.ToString();

        if (!showsRegistry)
            return;
        lines.Clear();
        foreach (var (key, element) in registry.GetAllUiElements())
            lines.Append(key).Append(": ").AppendLine(element.Name);
        registeredObjects.Content = lines.ToString();
    }

    /// <summary>Red marks what the player may do despite the running tutorial.</summary>
    void AddFlag(string name, bool isOn) => lines.AppendLine(isOn ? $"<color=#FF8B70>{name}: {isOn}</color>" : $"{name}: {isOn}");
}

/// <summary>Shows the running tutorial and its step by the names that tracking uses.</summary>
sealed class ShowTutorialStep : Component
{
    [Authored] readonly Text tutorialName = null!;
    [Inject] readonly ITutorialService tutorialService = null!;

    protected override void OnUpdate(float dt) =>
        tutorialName.SetFormatted("{0} : {1} : {2}", tutorialService.CurrentTutorialName, tutorialService.CurrentStepName, tutorialService.CurrentStepId);
}
