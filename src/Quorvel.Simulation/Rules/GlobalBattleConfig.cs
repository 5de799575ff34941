using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>Tuning values of all battles. They are 0 until the game's constants have been loaded.</summary>
public static class GlobalBattleConfig
{
    /// <summary>The critical hit chance of every new unit.</summary>
    public static Fix64 CriticalHitChance { get; set; }

    /// <summary>The lowest possible damage multiplier of critical hits.</summary>
    public static float MinBaseCriticalHitFactor { get; set; }

    public static Fix64 FrenzyModeBossSpeedBonus { get; set; }
    public static Fix64 FrenzyModeMiniBossSpawnInterval { get; set; }

    /// <summary>Reads the constants group "battleSettings".</summary>
    public static void SetBattleValues(GlobalConstantsDefinition battleValues)
    {
        CriticalHitChance = (Fix64)battleValues.GetValue("criticalHitChance");
        MinBaseCriticalHitFactor = battleValues.GetValue("minBaseCriticalHitFactor");
    }

    /// <summary>Reads the constants group "frenzyModeSettings".</summary>
    public static void SetFrenzyModeValues(GlobalConstantsDefinition frenzyModeValues)
    {
        FrenzyModeBossSpeedBonus = (Fix64)frenzyModeValues.GetValue("bossSpeedBonus");
        FrenzyModeMiniBossSpawnInterval = (Fix64)frenzyModeValues.GetValue("miniBossSpawnInterval");
    }
}
