using System.Collections;
using Quorvel.Engine;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

/// <summary>Waits for any change of the toggle's value.</summary>
sealed class WaitForToggleClickStep : TutorialStep
{
    [Authored] readonly TutorialObjectKey tutorialObjectId;
    [Inject] readonly ITutorialSceneObjectRegistry registry = null!;
    bool toggled;

    public override IEnumerator Run()
    {
        SceneObject? element = null;
        yield return Wait.Until(() => (element = registry.GetUiElement(tutorialObjectId)) is not null);
        if (element!.Find<Toggle>(Search.Parents) is not { } toggle)
            yield break;
        toggle.OnValueChanged.Add(OnToggleChanged);
        yield return Wait.Until(() => toggled);
        toggle.OnValueChanged.Remove(OnToggleChanged);
    }

    void OnToggleChanged(bool isOn) => toggled = true;
}
