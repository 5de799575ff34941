using Quorvel.Simulation;
using static Quorvel.Content.Patterns;
using static Quorvel.Content.Vocabulary;

namespace Quorvel.Content;

/// <summary>What units do, including their projectiles and everything these leave behind.</summary>
static class UnitGraphs
{
    const int AbilityAnimation = 50;

    // Avoids a gap before a neighbour's buff is renewed.
    const float BuffOverlap = 0.5f;

    public static Dictionary<string, Graph[]> Create() => new()
    {
        ["unit_archer"] = [Shooter("unit_archer", First)],
        ["unit_archer_projectile"] = [PlainProjectile()],

        ["unit_sentry"] = [Shooter("unit_sentry", First)],
        ["unit_sentry_projectile"] = [PlainProjectile()],

        ["unit_poisoner"] = [Shooter("unit_poisoner", Drawn(1))],
        ["unit_poisoner_projectile"] = [Projectile((hit, target) => hit
            .Then(Damage(AttackDamage(), target))
            .Then(Run("unit_poisoner_venom", target, AddBehaviourCondition.AddAlways)))],
        ["unit_poisoner_venom"] = [Venom()],

        ["unit_coldMage"] = [Shooter("unit_coldMage", First)],
        ["unit_coldMage_projectile"] = [Chill()],
        ["unit_coldMage_chill"] = [Fading("unit_coldMage_chill", ModifierTag.Slow, Stat("cold_interval"))],

        ["unit_fireMage"] = [Shooter("unit_fireMage", First)],
        ["unit_fireMage_projectile"] = [SplashProjectile(1.1f)],

        ["unit_hunter"] = [Shooter("unit_hunter", First, isHeavy: true)],
        ["unit_hunter_projectile"] = [Projectile((hit, target) => hit
            .Then(Damage(AttackDamage() * Choose(IsBigTarget(target), Stat("big_target_bonus") + 1f, 1f), target)))],

        ["unit_bombardier"] = [Shooter("unit_bombardier", Last, isHeavy: true)],
        ["unit_bombardier_projectile"] = [SplashProjectile(1.3f)],

        ["unit_banner"] = [Supporter("unit_banner_cheer", ModifierTag.AttackDamageRelative, Stat("damage_buff"), "vfx_cheer")],
        ["unit_banner_cheer"] = [Fading("unit_banner_cheer", ModifierTag.AttackDamageRelative, Stat("effect_interval") + BuffOverlap)],

        ["unit_lightningMage"] = [Lightning()],

        ["unit_alchemist"] = [Shooter("unit_alchemist", First)],
        ["unit_alchemist_projectile"] = [Projectile((hit, target) => hit.Then(LayAt("unit_alchemist_puddle", target)))],
        ["unit_alchemist_puddle"] =
        [
            Puddle("vfx_puddle", Stat("puddle_interval"), step => step.Then(
                Damage(AttackDamage("puddle_damage") * GetBonus("everlasting_pain"), OwnMonsters(Within(1f, Self)), DamageType.Poison))),
        ],

        ["unit_priestess"] = [Blessing()],

        ["unit_catapult"] = [Shooter("unit_catapult", First, isHeavy: true)],
        ["unit_catapult_projectile"] = [SplashProjectile(1.55f)],

        ["unit_frost"] = [Shooter("unit_frost", Drawn(1))],
        ["unit_frost_projectile"] = [Frostbite()],
        ["unit_frost_freeze"] = [Effect("unit_frost_freeze", ModifierTag.Stun, null, Stat("stun_duration"), "vfx_freeze")],

        ["unit_sharpShooter"] = [Shooter("unit_sharpShooter", Last, isHeavy: true)],
        ["unit_sharpShooter_projectile"] = [Projectile((hit, target) => hit
            .Then(Damage(AttackDamage() * Choose(HasBehavior(target, "unit_sharpShooter_mark"), 1f, Stat("first_hit_bonus") + 1f), target))
            .Then(Run("unit_sharpShooter_mark", target, AddBehaviourCondition.AddOnlyIfNotExisting)))],
        ["unit_sharpShooter_mark"] = [Mark()],

        ["unit_chemist"] = [Shooter("unit_chemist", Healthiest)],
        ["unit_chemist_projectile"] = [Projectile((hit, target) => hit
            .Then(Damage(AttackDamage(), target))

            // It must never decrease, as that would heal the monster.
            .Then(Modify(
                ModifierTag.Vulnerable,
                Clamp(ModifierOf(target, ModifierTag.Vulnerable, "unit_chemist") + Stat("vulnerability"), 0f, 0.6f),
                target,
                "unit_chemist",
                "vfx_weakSpot")))],

        ["unit_crystalmancer"] = [Shooter("unit_crystalmancer", First), Companionship()],
        ["unit_crystalmancer_projectile"] = [PlainProjectile()],

        ["unit_engineer"] = [Supporter("unit_engineer_windup", ModifierTag.AttackSpeed, Stat("attack_speed_buff"), "vfx_windup")],
        ["unit_engineer_windup"] = [Fading("unit_engineer_windup", ModifierTag.AttackSpeed, Stat("effect_interval") + BuffOverlap)],

        ["unit_mushroomMage"] = [Shooter("unit_mushroomMage", Drawn(1)), Patience()],
        ["unit_mushroomMage_projectile"] = [PlainProjectile()],

        ["unit_stickySituation"] = [Shooter("unit_stickySituation", First)],
        ["unit_stickySituation_projectile"] = [Syrup()],
        ["unit_stickySituation_puddle"] =
        [
            Puddle("vfx_syrup", 0.5f, step => step.Share(
                "unit_stickySituation_stuck", ModifierTag.Slow, Stat("slow"), filter => OwnMonsters(Within(1f, Self), filter))),
        ],
        ["unit_stickySituation_stuck"] = [Fading("unit_stickySituation_stuck", ModifierTag.Slow, 0.75f)],

        ["unit_vampire"] =
        [
            Shooter("unit_vampire", First, afterShot: shot => shot
                .Then(If(ByChance(Stat("rage_chance"))))
                .Then(Run("unit_vampire_rage", Self, AddBehaviourCondition.AddOnlyIfNotExisting))),
        ],
        ["unit_vampire_projectile"] = [PlainProjectile()],
        ["unit_vampire_rage"] = [Effect("unit_vampire_rage", ModifierTag.AttackSpeed, 1f, Stat("rage_duration"), "vfx_rage")],

        ["unit_portalMage"] = [Shooter("unit_portalMage", First)],
        ["unit_portalMage_projectile"] = [Portal()],

        ["unit_trickster"] = [Shooter("unit_trickster", Drawn(1)), BigMoment()],
        ["unit_trickster_projectile"] = [PlainProjectile()],
    };

    static Graph PlainProjectile() => Projectile((hit, target) => hit.Then(Damage(AttackDamage(), target)));

    /// <param name="radius">Lies between two usual distances of monsters on their path. Otherwise those exactly at the edge would be hit only now and then.</param>
    static Graph SplashProjectile(float radius) =>
        Projectile((hit, target) => hit.Then(Damage(AttackDamage(), target)).Splash(target, radius));

    /// <summary>Each hit increases the slowdown, up to this unit's maximum. A stronger slowdown by another unit stays as it is.</summary>
    static Graph Chill() => Projectile((hit, target) =>
    {
        const string Id = "unit_coldMage_chill";

        var chill = ModifierOf(target, ModifierTag.Slow, Id);
        var damage = hit.Then(Damage(AttackDamage(), target));
        damage.Then(If(MoreThan(chill, Stat("slow_max"))))
            .Else(Modify(ModifierTag.Slow, Clamp(chill + Stat("slow"), 0f, Stat("slow_max")), target, Id, "vfx_unit_coldMage_slow"))
            .Then(Run(Id, target));
        return damage;
    });

    /// <summary>Strengthens the neighbours at regular intervals.</summary>
    static Graph Supporter(string effectId, ModifierTag tag, Value value, string visualEffect)
    {
        var graph = new Graph();
        var wait = Wait(Stat("effect_interval"));
        graph.Start.Then(wait).Share(effectId, tag, value, filter => OwnUnits(Neighbors, filter), visualEffect).Then(wait);
        return graph;
    }

    /// <summary>
    /// Applies an effect to several entities. Effects of the same kind don't add up: the strongest counts, and a weaker one takes over once it has
    /// faded. The modifier is added directly and not by the graph that removes it, so that other units see it in the same tick.
    /// </summary>
    static Step Share(
        this Step step, string effectId, ModifierTag tag, Value value, Func<Value, Value> targets, string? visualEffect = null)
    {
        var willing = targets(NoStronger(tag, effectId, value));
        return step.Then(Modify(tag, value, willing, effectId, visualEffect)).Then(Run(effectId, willing));
    }

    /// <summary>Removes an effect when its time is over.</summary>
    static Graph Fading(string effectId, ModifierTag tag, Value seconds)
    {
        var graph = new Graph(isPassive: true);
        graph.Start.Then(Wait(seconds)).Then(Unmodify(tag, effectId)).Then(End);
        return graph;
    }

    /// <summary>Deals damage six times in succession. Doses add up, as each has its own graph.</summary>
    static Graph Venom()
    {
        const float Spoons = 6;
        const string Taken = "taken";

        var graph = new Graph(isPassive: true);
        var wait = Wait(Stat("venom_interval"));
        var taken = Read(Taken);
        var isEnough = If(AtLeast(taken, Spoons));
        graph.Start.Then(wait)
            .Then(Damage(AttackDamage("venom_damage") * GetBonus("everlasting_pain"), Self, DamageType.Poison))
            .Then(Show("vfx_venom", Self))
            .Then(Store(Taken, taken + 1f))
            .Then(isEnough);
        isEnough.Then(End);
        isEnough.Else(wait);
        return graph;
    }

    /// <summary>Something on the path that affects whatever walks through it, until it disappears.</summary>
    /// <param name="work">Continues from the given step, and returns the last one.</param>
    static Graph Puddle(string visualEffect, Value interval, Func<Step, Step> work)
    {
        var graph = new Graph();
        var wait = Wait(interval);
        graph.Start.Then(Wear(visualEffect, Self));
        work(graph.Start.Then(wait)).Then(wait);
        graph.Start.Then(Wait(Stat("puddle_duration"))).Then(Leave);
        return graph;
    }

    /// <summary>Hits without a projectile, and leaps to other targets. The views connect the monsters with the effect by bolts.</summary>
    static Graph Lightning()
    {
        var graph = new Graph();
        var attack = new Step(new AttackDefinition()).With(PortId.Entities, MonstersInRange(Drawn(1)));
        var others = MonstersInRange(Except(AimedTarget), Drawn(Stat("leaping_targets")));
        graph.Start.Then(attack)
            .Then(Damage(AttackDamage(), attack[PortId.Entities]))
            .Then(Show("vfx_unit_lightningMage_shock", attack[PortId.Entities]))
            .Then(Damage(AttackDamage("leaping_damage") * GetBonus("multi_damage"), others))
            .Then(Show("vfx_unit_lightningMage_shock", others))
            .Then(WaitTicks(1))
            .Then(attack);
        return graph;
    }

    static Graph Blessing()
    {
        var graph = new Graph();
        var wait = Wait(Stat("mana_interval"));
        graph.Start.Then(wait)
            .Then(GiveMana(Stat("mana_gain")))
            .Then(Show("vfx_unit_priestess_mana_gain", Self, Stat("mana_gain")))
            .Then(Animate(AbilityAnimation, EntityType.Unit))
            .Then(wait);
        return graph;
    }

    /// <summary>Deals more damage to targets that are already cold, and freezes some of them.</summary>
    static Graph Frostbite() => Projectile((hit, target) =>
    {
        var bite = AttackDamage("frostbite_damage");
        var isCold = Choose(HasModifier(target, ModifierTag.Slow), bite, Choose(HasModifier(target, ModifierTag.Stun), bite, 0f));
        var damage = hit.Then(Damage(AttackDamage() + isCold, target));
        damage.Then(If(ByChance(Stat("stun_chance")))).Then(Run("unit_frost_freeze", target));
        return damage;
    });

    /// <summary>Only marks the monster as hit before.</summary>
    static Graph Mark()
    {
        const float LongerThanAnyMonster = 600;

        var graph = new Graph(isPassive: true);
        graph.Start.Then(Wait(LongerThanAnyMonster)).Then(End);
        return graph;
    }

    static Graph Companionship()
    {
        var graph = new Graph();
        var neighbors = Value.Of(new GetConnectedUnitsDefinition(), PortId.ConnectedEntitiesAmount);
        var shine = Modify(ModifierTag.AttackDamageRelative, neighbors * Stat("damage_buff_stack"), group: "unit_crystalmancer");
        graph.Start.Then(shine).Then(Wait(1f)).Then(shine);
        return graph;
    }

    static Graph Patience()
    {
        const float FullGrown = 1.5f;

        var graph = new Graph();
        var wait = Wait(Stat("damage_buff_interval"));
        var isGrown = If(AtLeast(ModifierOf(null, ModifierTag.AttackDamageRelative, "unit_mushroomMage"), FullGrown));
        graph.Start.Then(wait).Then(isGrown);
        isGrown.Then(wait);
        isGrown.Else(Gather(ModifierTag.AttackDamageRelative, Stat("damage_buff_stack"), "unit_mushroomMage")).Then(wait);
        return graph;
    }

    static Graph Syrup() => Projectile((hit, target) =>
    {
        var puddle = hit.Then(Damage(AttackDamage(), target)).Then(LayAt("unit_stickySituation_puddle", target));
        puddle.Then(If(ByChance(Stat("doublegum_chance")))).Then(LayAt("unit_stickySituation_puddle", target, behind: 0.08f));
        return puddle;
    });

    /// <summary>Moves small monsters back on their path. Big ones are unaffected.</summary>
    static Graph Portal() => Projectile((hit, target) =>
    {
        const float WayBack = 0.35f;

        var position = Value.Of(new GetRelativePositionDefinition(), PortId.Position, (PortId.Entity, target));
        var damage = hit.Then(Damage(AttackDamage(), target));
        damage.Then(If(IsBigTarget(target))).Else(If(ByChance(Stat("teleport_chance"))))
            .Then(ShowAt("vfx_portal", target))
            .Then(MoveTo(Clamp(position - WayBack, 0f, 1f), target));
        return damage;
    });

    static Graph BigMoment()
    {
        const string Group = "unit_trickster";

        // Passive, as bosses petrify units, and the boss phase may begin or end meanwhile.
        var graph = new Graph(isPassive: true);
        var isBossThere = If(IsBossPhase);
        graph.Start.Then(Modify(ModifierTag.CriticalHitFactor, Stat("critical_damage_bonus"), group: Group));
        graph.Start.Then(isBossThere);
        graph.Start.Then(WhenBossPhaseChanges).Then(isBossThere);
        isBossThere.Then(Modify(ModifierTag.AttackDamageRelative, Stat("damage_buff_bossPhase"), group: Group));
        isBossThere.Else(Unmodify(ModifierTag.AttackDamageRelative, Group));
        return graph;
    }
}
