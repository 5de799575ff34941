using Quorvel.Core;

namespace Quorvel.Simulation;

public static class ModifierTagExtensions
{
    /// <summary>The name of the unit stat that the modifier changes, as used by its texts and icons.</summary>
    public static string GetStatName(this ModifierTag tag)
    {
        switch (tag)
        {
            case ModifierTag.CriticalHitFactor:
            case ModifierTag.CriticalHitChance:
                return "critical_damage_bonus";
            case ModifierTag.AttackSpeed:
                return "attack_speed";
            case ModifierTag.AttackDamageRelative:
            case ModifierTag.AttackDamageAbsolute:
                return "damage_buff";
            default:
                CoreLogger.Error($"No stat-name defined for {tag} (yet).");
                return "";
        }
    }
}
