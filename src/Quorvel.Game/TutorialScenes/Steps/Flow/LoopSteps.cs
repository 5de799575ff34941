using System.Collections;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

/// <summary>Repeats the steps up to the end of the loop until the player chooses to continue.</summary>
sealed class StartLoopTutorialStep : DirectTutorialStep
{
    [Authored] readonly EndLoopTutorialStep endLoopTutorialStep = null!;
    [Inject] readonly IMessageHubService messageHubService = null!;
    [Inject] readonly ITutorialService tutorialService = null!;
    bool? isLoopConditionMet;

    protected override void OnEnabled() =>
        messageHubService.Subscribe<TutorialMessages.TutorialLoopDecisionMadeMessage>(message => isLoopConditionMet = message.ConditionMet, this);

    protected override void OnDisabled() => messageHubService.UnsubscribeAll(this);

    public override void Execute()
    {
        if (isLoopConditionMet != false)
            return;
        endLoopTutorialStep.DisableLoop();
        tutorialService.JumpToStep(endLoopTutorialStep);
    }
}

sealed class EndLoopTutorialStep : DirectTutorialStep
{
    [Authored] readonly StartLoopTutorialStep startLoopTutorialStep = null!;
    [Inject] readonly ITutorialService tutorialService = null!;
    bool loopDisabled;

    [AuthoredAction] public void DisableLoop() => loopDisabled = true;

    public override void Execute()
    {
        if (!loopDisabled)
            tutorialService.JumpToStep(startLoopTutorialStep);
    }
}

/// <summary>Waits until the player touches one of two objects, which stand for repeating and for continuing.</summary>
sealed class LoopTriggerTutorialSceneObjectsStep : TutorialStep
{
    [Authored] readonly TutorialObjectKey enableTutorialSceneObjectName;
    [Authored] readonly TutorialObjectKey disableTutorialSceneObjectName;
    [Inject] readonly IMessageHubService messageHubService = null!;
    [Inject] readonly ITutorialSceneObjectRegistry registry = null!;
    bool decisionMade;

    public override IEnumerator Run()
    {
        messageHubService.Subscribe<TutorialMessages.WhitelistedTutorialObjectClickedMessage>(OnTutorialSceneObjectClicked, this);
        yield return Wait.Until(() => decisionMade);
        decisionMade = false;
        messageHubService.UnsubscribeAll(this);
    }

    protected override void OnDestroyed() => messageHubService?.UnsubscribeAll(this);

    void OnTutorialSceneObjectClicked(TutorialMessages.WhitelistedTutorialObjectClickedMessage message)
    {
        var key = registry.GetUiElementKey(message.SceneObject);
        if (key is null || key != enableTutorialSceneObjectName && key != disableTutorialSceneObjectName)
            return;
        messageHubService.Publish(new TutorialMessages.TutorialLoopDecisionMadeMessage(key == enableTutorialSceneObjectName));
        decisionMade = true;
    }
}
