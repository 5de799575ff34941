using System.Collections;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>Just before a wave comes, its first pests look out of their burrows.</summary>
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

            // A battle that begins again may have been left in its warm-up: two would look out of one burrow.
            StopRoutine(lookingOut);
            lookingOut = StartRoutine(LookOut(message.Phase));
        },
        this);

    protected override void OnDisabled() => messageHubService.UnsubscribeAll(this);

    IEnumerator LookOut(WaveSystemWavePhase warmup)
    {
        // Somebody may call the wave earlier.
        yield return Wait.Until(() => simulationController.CurrentFrame is var now
            && (warmup.IsOver(now.Tick + TicksBeforeWave) || now.State.GetCurrentWavePhase() != WavePhaseType.Warmup));
        positionProvider.GetBoardPositions(isOwn: true).Get<BoardPicture>()?.WidenEyes();
    }
}
