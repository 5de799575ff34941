using Quorvel.Simulation;

namespace Quorvel.Debug;

[DebugCategory("Boss Cheats")]
public sealed class DebugBattleCheatBossOptions : DebugCustomOptions<DebugBattleCheatBossOptions>
{
    static WaveSystemState Wave => DebugBattleCheatOptions.Frame.State.GetSystemState<WaveSystemState>();

    [DebugEntry("Select Boss", 0)]
    public void SelectBoss()
    {
        // Looked up anew with every press: each tick of a duel works on a state of its own.
        OfferOnce("Boss Selection", DebugBattleCheatOptions.Battle.GetPossibleBossDefinitions(Wave.CurrentWave), boss => Wave.WaveBossDefinitionId = boss);
    }
}
