namespace Quorvel.Simulation;

/// <summary>What a modifier changes. Stored behaviour graphs contain the numeric values.</summary>
public enum ModifierTag : byte
{
    None = 0,
    Stun = 1,
    Slow = 2,
    Damage = 3,
    Mana = 4,
    Morale = 5,
    Petrify = 6,
    DamageOverTime = 7,
    CriticalHitFactor = 8,
    CriticalHitChance = 9,
    AttackSpeed = 10,
    AttackDamageRelative = 11,
    MovementSpeedBuff = 13,
    ManaMultiplier = 14,
    MonsterShield = 15,
    BossShield = 16,
    BalancingValue = 17,
    AttackDamageAbsolute = 18,
    Ascended1 = 19,
    Ascended2 = 20,
    Vulnerable = 21,
    DeploymentDiscount = 22,
}

/// <summary>A set of tags as a bit mask, because it is queried for every entity in every tick.</summary>
public readonly struct ModifierTagSet(params ReadOnlySpan<ModifierTag> tags)
{
    readonly uint bits = ToBits(tags);

    public bool Contains(ModifierTag tag) => (uint)tag < 32 && (bits & (1u << (int)tag)) != 0;

    static uint ToBits(ReadOnlySpan<ModifierTag> tags)
    {
        var bits = 0u;
        foreach (var tag in tags)
            bits |= 1u << (int)tag;
        return bits;
    }
}
