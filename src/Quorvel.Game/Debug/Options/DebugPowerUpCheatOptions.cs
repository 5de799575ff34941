using Quorvel.Data;
using Quorvel.InputRestrictions;
using Quorvel.Simulation;

namespace Quorvel.Debug;

/// <summary>Determines which power-ups a battle offers between its waves.</summary>
public sealed class DebugPowerUpCheatOptions : DebugCustomOptions<DebugPowerUpCheatOptions>
{
    const int Offered = 3;

    static readonly (string Id, string Name)[] powerUps =
    [
        ("powerUp_berserk", "Berserk"), ("powerUp_multiDamage", "MultiDamage"), ("powerUp_everlastingPain", "EverlastingPain"), (PowerUpIds.ManaRush, "ManaRush"),
        (PowerUpIds.Fortification, "Fortification"), (PowerUpIds.Endurance, "Endurance"), ("powerUp_deepBurns", "DeepBurns"), ("powerUp_upgradesStorm", "UpgradesStorm"),
        ("powerUp_notSoFast", "NotSoFast"), (PowerUpIds.SpiritSurge, "SpiritSurge"), ("powerUp_shuffle", "Shuffle"), ("powerUp_bullseye", "Bullseye"),
        ("powerUp_300", "300"), (PowerUpIds.BestDeal, "Best Deal"),
    ];

    readonly HashSet<string> switchedOn = [];

    /// <summary>In the order in which they were switched on. A fourth one isn't offered, even if one of the three is switched off later.</summary>
    readonly List<string> selectedPowerUps = [];

    protected internal override IEnumerable<DebugEntry> Series => powerUps.Select((powerUp, i) =>
        new DebugCustomEntryDefinition(powerUp.Name, "PowerUp Cheats - Offline", i + 1, () => Toggle(powerUp.Id), () => switchedOn.Contains(powerUp.Id)));

    void Toggle(string id)
    {
        if (switchedOn.Remove(id))
            selectedPowerUps.Remove(id);
        else
        {
            switchedOn.Add(id);
            if (selectedPowerUps.Count < Offered)
                selectedPowerUps.Add(id);
        }
        Get<IInputRestrictionService>().SetOverridePowerUpsSelection(
            selectedPowerUps.ConvertAll(selected => new PlayerPowerUpInfo(selected, PlayerPowerUpType.PowerUp)), randomSelectedPowerUpIndex: 0);
    }
}
