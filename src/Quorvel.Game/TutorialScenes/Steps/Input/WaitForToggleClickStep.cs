using System.Collections;
using Quorvel.Engine;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

/// <summary>Waits for any change of the toggle's value.</summary>
sealed class WaitForToggleClickStep : TutorialStep
{
    [Authored] readonly TutorialObjectKey tutorialObjectId;
    [Inject] readonly ITutorialSceneObjectRegistry registry = null!;
    Toggle? toggle;
    bool toggled;

    public override IEnumerator Run()
    {
        SceneObject? element = null;
        yield return Wait.Until(() => (element = registry.GetUiElement(tutorialObjectId)) is not null);
        toggle = element!.Find<Toggle>(Search.Parents);
        if (toggle is null)
            yield break;
        toggle.OnValueChanged.Add(OnToggleChanged);
        yield return Wait.Until(() => toggled);
    }

    /// <summary>The toggle may outlive the tutorial.</summary>
    protected override void OnDestroyed() => toggle?.OnValueChanged.Remove(OnToggleChanged);

    void OnToggleChanged(bool isOn) => toggled = true;
}
