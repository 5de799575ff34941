using Quorvel.Simulation;

namespace Quorvel.Debug;

[DebugCategory("Boss Cheats")]
public sealed class DebugBattleCheatBossOptions : DebugCustomOptions<DebugBattleCheatBossOptions>
{
    static WaveSystemState Wave => DebugBattleCheatOptions.Frame.State.GetSystemState<WaveSystemState>();

    [DebugEntry("Select Boss", 0)]
    public void SelectBoss()
    {
        // Each press gets the current state of the waves, as each tick of a duel has a state of its own.
        OfferOnce("Boss Selection", DebugBattleCheatOptions.Battle.GetPossibleBossDefinitions(Wave.CurrentWave), boss => Wave.WaveBossDefinitionId = boss);
    }
}
