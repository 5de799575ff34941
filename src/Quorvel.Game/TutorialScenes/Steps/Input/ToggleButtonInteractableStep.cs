using System.Collections;
using Quorvel.Engine;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.TutorialScenes;

/// <summary>Buttons disabled by this step are enabled again at the end of the tutorial.</summary>
sealed class ToggleButtonInteractableStep : TutorialStep
{
    [Authored] readonly List<TutorialObjectKey> buttonKeys = [];
    [Authored] readonly bool isInteractable;
    [Inject] readonly ITutorialSceneObjectRegistry registry = null!;
    bool hasLocked;

    public override IEnumerator Run()
    {
        Toggle(isInteractable);
        hasLocked = !isInteractable;
        yield break;
    }

    protected override void OnDisabled()
    {
        if (hasLocked)
            Toggle(true);
    }

    void Toggle(bool on)
    {
        foreach (var key in buttonKeys)
            registry.GetUiElement(key)?.Get<DefaultButton>()?.SetInteractable(on, desaturateOnDisable: true);
    }
}
