using Quorvel.Core;

namespace Quorvel.Simulation;

public static class ModifierTagExtensions
{
    /// <summary>The stat of a unit that the modifier changes, under the name that its texts and icons have.</summary>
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
