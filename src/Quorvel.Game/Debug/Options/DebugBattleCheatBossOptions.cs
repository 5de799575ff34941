using Quorvel.Battle;
using Quorvel.Simulation;

namespace Quorvel.Debug;

[DebugCategory("Boss Cheats")]
public sealed class DebugBattleCheatBossOptions : DebugCustomOptions<DebugBattleCheatBossOptions>
{
    [DebugEntry("Select Boss", 0)]
    public void SelectBoss()
    {
        var wave = ((SimulationFrame)Get<SimulationController>().CurrentFrame).State.GetSystemState<WaveSystemState>();
        OfferOnce("Boss Selection", Get<IBattleSimulationDataProvider>().GetPossibleBossDefinitions(wave.CurrentWave),
            // Looked up anew: each tick of a duel works on a state of its own.
            boss => ((SimulationFrame)Get<SimulationController>().CurrentFrame).State.GetSystemState<WaveSystemState>().WaveBossDefinitionId = boss);
    }
}
