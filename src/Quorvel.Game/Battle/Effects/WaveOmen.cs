using System.Collections;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>Shows monsters looking out of their burrows just before a wave begins.</summary>
public sealed class WaveOmen : Component
{
    const uint TicksBeforeWave = 30;

    [Authored] PositionProvider positionProvider = null!;
    [Inject] readonly IMessageHubService messageHubService = null!;
    [Inject] readonly SimulationController simulationController = null!;

    Routine? lookingOut;

    protected override void OnEnabled() => messageHubService.Subscribe<SimulationMessages.WavePhaseStartedMessage>(
        message =>
        {
            if (message.Phase.Type != WavePhaseType.Warmup)
                return;

            // The battle may have been restarted during a warm-up, whose routine would still be running.
            StopRoutine(lookingOut);
            lookingOut = StartRoutine(LookOut(message.Phase));
        },
        this);

    protected override void OnDisabled() => messageHubService.UnsubscribeAll(this);

    IEnumerator LookOut(WaveSystemWavePhase warmup)
    {
        // The player may start the wave early.
        yield return Wait.Until(() => simulationController.CurrentFrame is var now
            && (warmup.IsOver(now.Tick + TicksBeforeWave) || now.State.GetCurrentWavePhase() != WavePhaseType.Warmup));
        positionProvider.GetBoardPositions(isOwn: true).Get<BoardPicture>()?.WidenEyes();
    }
}
