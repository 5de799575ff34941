using System.Collections;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Simulation;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

sealed class WaitForBattlePhaseStep : TutorialStep
{
    public enum PhaseContext
    {
        PhaseStart,
        PhaseEnd,
    }

    [Authored] readonly WavePhaseType phaseType;
    [Authored] readonly PhaseContext startOrEnd;
    [Inject] readonly IMessageHubService messageHubService = null!;
    bool messageReceived;

    public override IEnumerator Run()
    {
        if (startOrEnd == PhaseContext.PhaseStart)
            messageHubService.Subscribe<SimulationMessages.WavePhaseStartedMessage>(message => HandlePhaseType(message.Phase.Type), this);
        else
            messageHubService.Subscribe<SimulationMessages.WavePhaseEndedMessage>(message => HandlePhaseType(message.Phase.Type), this);
        yield return Wait.Until(() => messageReceived);
        messageHubService.UnsubscribeAll(this);
    }

    void HandlePhaseType(WavePhaseType type) => messageReceived |= type == phaseType;

    protected override void OnDestroyed() => messageHubService?.UnsubscribeAll(this);
}
