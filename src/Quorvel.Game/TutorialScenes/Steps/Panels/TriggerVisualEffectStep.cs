using Quorvel.Battle;
using Quorvel.Engine;
using Quorvel.Simulation;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

sealed class TriggerVisualEffectStep : DirectTutorialStep
{
    const string FallbackSceneObjectKey = "VisualEffectParent";

    [Authored] readonly TutorialObjectKey tutorialSceneObjectKey;
    [Authored] readonly string visualEffectId = "";
    [Authored] readonly bool isOneShot = true;
    [Inject] readonly ITutorialSceneObjectRegistry registry = null!;

    public override void Execute()
    {
        var target = registry.GetUiElement(tutorialSceneObjectKey);
        var placement = target is null ? VisualEffectPlacement.GlobalPosition : VisualEffectPlacement.ChildObject;
        var effect = VisualEffectView.InstantiateEffect(
            new(visualEffectId, isOneShot, placement, VisualEffectSource.Generic, VisualEffectVisibilityType.AllPlayers, parameter: null), entityView: null);
        var parent = target ?? registry.GetUiElement(FallbackSceneObjectKey);
        effect?.Transform.SetParent(parent?.Transform, keepWorldPlacement: target is null);
    }
}
