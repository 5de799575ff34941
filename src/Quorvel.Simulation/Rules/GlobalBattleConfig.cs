using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>The tuning values of all battles. Everything is 0 until the game's constants have arrived.</summary>
public static class GlobalBattleConfig
{
    /// <summary>Of every new unit.</summary>
    public static Fix64 CriticalHitChance { get; set; }

    /// <summary>The least that a critical hit multiplies the damage with.</summary>
    public static float MinBaseCriticalHitFactor { get; set; }

    public static Fix64 FrenzyModeBossSpeedBonus { get; set; }
    public static Fix64 FrenzyModeMiniBossSpawnInterval { get; set; }

    /// <summary>Takes the group "battleSettings".</summary>
    public static void SetBattleValues(GlobalConstantsDefinition battleValues)
    {
        CriticalHitChance = (Fix64)battleValues.GetValue("criticalHitChance");
        MinBaseCriticalHitFactor = battleValues.GetValue("minBaseCriticalHitFactor");
    }

    /// <summary>Takes the group "frenzyModeSettings".</summary>
    public static void SetFrenzyModeValues(GlobalConstantsDefinition frenzyModeValues)
    {
        FrenzyModeBossSpeedBonus = (Fix64)frenzyModeValues.GetValue("bossSpeedBonus");
        FrenzyModeMiniBossSpawnInterval = (Fix64)frenzyModeValues.GetValue("miniBossSpawnInterval");
    }
}
