using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

/// <summary>Switches the input blocker on or off. Without it touches reach the game directly, as dragging on the board requires.</summary>
sealed class SetInputBlockerActiveStep : DirectTutorialStep
{
    [Authored] readonly bool setActive;
    [Authored] readonly bool showHint;
    [Inject] readonly IMessageHubService messageHubService = null!;

    public override void Execute() =>
        messageHubService.Publish(new TutorialMessages.SetTutorialInputBlockerActiveMessage(setActive, showHint));
}

sealed class SetTutorialRayCastBlockerStep : DirectTutorialStep
{
    [Authored] readonly string raycastSceneObject = "";
    [Authored] readonly bool unSet;
    [Inject] readonly IMessageHubService messageHubService = null!;

    public override void Execute()
    {
        var found = unSet ? null : Scenes.FindActive(raycastSceneObject);
        if (unSet || found is not null)
            messageHubService.Publish(new TutorialMessages.UpdateTutorialGraphicsRaycasterMessage(found?.Get<UiRaycaster>()));
    }
}

sealed class SetTutorialBlockerCameraStep : DirectTutorialStep
{
    [Authored] readonly string cameraSceneObjectName = "";
    [Inject] readonly IMessageHubService messageHubService = null!;

    public override void Execute()
    {
        if (Scenes.FindActive(cameraSceneObjectName)?.Get<Camera>() is { } camera)
            messageHubService.Publish(new TutorialMessages.UpdateTutorialCameraMessage(camera));
    }
}
