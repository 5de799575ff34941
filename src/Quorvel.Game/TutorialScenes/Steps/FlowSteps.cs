using System.Collections;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.InputRestrictions;
using Quorvel.Simulation;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.TutorialScenes;

/// <summary>Waits for a message that comes after the step has begun.</summary>
public abstract class WaitForMessageStep<T> : TutorialStep where T : IMessage
{
    [Inject] readonly IMessageHubService messageHubService = null!;
    bool messageReceived;

    protected virtual bool IsMeant(T message) => true;

    public override IEnumerator Run()
    {
        messageHubService.Subscribe<T>(message => messageReceived |= IsMeant(message), this);
        yield return Wait.Until(() => messageReceived);
        messageHubService.UnsubscribeAll(this);
    }

    protected override void OnDestroyed() => messageHubService?.UnsubscribeAll(this);
}

sealed class WaitForGarrisonReadyForInteractionStep : WaitForMessageStep<TutorialMessages.GarrisonOpenedMessage>;
sealed class WaitForMapMarkerReachMessage : WaitForMessageStep<UiMessages.MapMarkerReachedDestination>;
sealed class WaitForPvEMapCanInteract : WaitForMessageStep<UiMessages.PvEMapCanInteract>;

/// <summary>
/// A point at which a run can begin. Whoever comes here from the start finds it like somebody who begins here: with all input locked.
/// </summary>
public abstract class ContinueFromStep<T> : TutorialStep where T : struct, Enum
{
    [Authored] T saveKey;
    [Inject] readonly IInputRestrictionService inputRestrictionService = null!;

    public T SaveKey => saveKey;

    public override IEnumerator Run()
    {
        inputRestrictionService.RestrictAll();
        yield break;
    }
}

sealed class TrainingRoomTutorialContinueFromStep : ContinueFromStep<TrainingRoomTutorialSaveKeys>;
sealed class TutorialSecondBattleIntroContinueFromStep : ContinueFromStep<TutorialSecondBattleIntroSaveKey>;

/// <summary>Waits until a panel shows one of its tabs.</summary>
public abstract class WaitForPanelTabChangedStep<T> : TutorialStep where T : UiMessages.PanelTabChanged
{
    [Inject] readonly IMessageHubService messageHubService = null!;
    bool isDesiredTabOpen;

    protected abstract string TabName { get; }

    public override IEnumerator Run()
    {
        messageHubService.Subscribe<T>(message => isDesiredTabOpen = message.TabName == TabName, this);
        yield return Wait.Until(() => isDesiredTabOpen);
        messageHubService.UnsubscribeAll(this);
    }
}

// ------------------------------------------------------------------ loops

/// <summary>What stands between this and its end runs until the player has chosen to go on.</summary>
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

/// <summary>Two objects stand for "again" and "go on"; the player touches one of them.</summary>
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

// ------------------------------------------------------------------ time and touch

/// <summary>Game time: a battle at double speed waits half as long.</summary>
sealed class WaitForSecondsStep : TutorialStep
{
    [Authored] readonly float seconds;

    public override IEnumerator Run()
    {
        yield return Wait.Seconds(seconds);
    }
}

sealed class WaitForAnyInputStep : TutorialStep
{
    public override IEnumerator Run()
    {
        yield return Wait.Until(Touches.HasNew);
    }
}

static class Touches
{
    /// <summary>A finger came down in this frame.</summary>
    public static bool HasNew()
    {
        foreach (var finger in TouchInput.Instance.Fingers)
            if (finger.Down)
                return true;
        return false;
    }

    public static bool AreAllReleased()
    {
        foreach (var finger in TouchInput.Instance.Fingers)
            if (finger.Set && !finger.Up)
                return false;
        return true;
    }
}

// ------------------------------------------------------------------ the run itself

sealed class UpdateTutorialStep : DirectTutorialStep
{
    [Inject] readonly ITutorialService tutorialService = null!;
    public override void Execute() => tutorialService.UpdateStepToContinueFrom();
}

/// <summary>From here on the lesson counts, whatever happens next; the rest still runs.</summary>
sealed class SetActiveTutorialFinishedStep : DirectTutorialStep
{
    [Inject] readonly ITutorialService tutorialService = null!;
    public override void Execute() => tutorialService.SetActiveTutorialFinished();
}

/// <summary>Gives a place in the tutorial a name for whoever watches.</summary>
sealed class TutorialFunnelTrackingStep : DirectTutorialStep
{
    [Authored] readonly int funnelStepId;
    [Authored] readonly string tutorialStepName = "";

    public int FunnelStepId => funnelStepId;
    public string TrackingStepName => tutorialStepName;
    public override void Execute() { }
}

sealed class TutorialTrackingIntroSkippedStep : DirectTutorialStep
{
    public override void Execute() { }
}

sealed class HideLoadingScreenStep : DirectTutorialStep
{
    [Inject] readonly IUiService uiService = null!;
    public override void Execute() => uiService.CloseAllUiOnLayer(UiLayers.Loading);
}

// ------------------------------------------------------------------ timelines

/// <summary>The timeline plays on when the step is over.</summary>
sealed class TriggerTimelineStep : TutorialStep
{
    [Authored] readonly TimelinePlayer timeline = null!;
    [Authored] readonly float duration;

    public override IEnumerator Run()
    {
        timeline.Play();
        yield return Wait.Seconds(duration);
    }
}

sealed class JumpToTimelineTimeStep : TutorialStep
{
    [Authored] readonly int targetFrame;
    [Authored] readonly bool stopAtStopFrame;
    [Authored] readonly int stopFrame;
    [Authored] readonly int timelineFrameRate = 60;
    [Authored] readonly TimelinePlayer timeline = null!;

    public override IEnumerator Run()
    {
        timeline.Time = (float)targetFrame / timelineFrameRate;
        if (!stopAtStopFrame)
            yield break;
        yield return Wait.Seconds((float)(stopFrame - targetFrame) / timelineFrameRate);
        timeline.Pause();
    }
}
