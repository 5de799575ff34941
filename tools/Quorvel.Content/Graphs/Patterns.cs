using Quorvel.Simulation;
using static Quorvel.Content.Vocabulary;

namespace Quorvel.Content;

/// <summary>Patterns shared by many graphs.</summary>
static class Patterns
{
    /// <summary>The share of its flight that a projectile covers per tick.</summary>
    const float Fast = 0.125f;

    const float Heavy = 0.0625f;

    /// <summary>Aims and shoots repeatedly.</summary>
    /// <param name="afterShot">Adds actions to each shot.</param>
    public static Graph Shooter(string unitId, Value target, bool isHeavy = false, Action<Step>? afterShot = null)
    {
        var graph = new Graph();
        var attack = new Step(new AttackDefinition()).With(PortId.Entities, MonstersInRange(target));
        var shot = graph.Start.Then(attack).Then(Shoot(unitId + "_projectile", isHeavy ? Heavy : Fast, attack[PortId.Entities]));
        afterShot?.Invoke(shot);
        shot.Then(WaitTicks(1)).Then(attack);
        return graph;
    }

    /// <summary>A projectile that has no effect if its target is gone when it arrives.</summary>
    /// <param name="hit">Continues from the given step, with the target, and returns the last step.</param>
    public static Graph Projectile(Func<Step, Value, Step> hit)
    {
        var graph = new Graph();
        var target = ProjectileTarget;
        var leave = Leave;
        var arrival = graph.Start.Then(WhenTargetReached).Then(IfThere(target));
        hit(arrival, target).Then(leave);
        arrival.Else(leave);
        return graph;
    }

    /// <summary>Damages all other monsters around the target, and shows the effect.</summary>
    public static Step Splash(this Step step, Value target, float radius) => step
        .Then(Damage(AttackDamage("area_damage") * GetBonus("multi_damage"), OwnMonsters(Except(target), Within(radius, target))))
        .Then(ShowAt("vfx_splash", target));

    /// <summary>The factor by which a power-up increases one kind of damage, or the mana of monsters; 1 without it.</summary>
    public static Value GetBonus(string playerVariable) => Read(playerVariable, VariableSource.Player) + 1f;

    /// <summary>Adds a modifier to an entity and removes it after some time, even if the entity is stunned or petrified.</summary>
    public static Graph Effect(
        string id, ModifierTag tag, Value? value, Value seconds, string? visualEffect = null, bool force = false)
    {
        var graph = new Graph(isPassive: true);
        graph.Start.Then(Modify(tag, value, group: id, effect: visualEffect, force: force)).Then(Wait(seconds)).Then(Unmodify(tag, id)).Then(End);
        return graph;
    }

    /// <summary>
    /// Keeps a modifier on all of a player's units or monsters: those without it, including new ones, get it within a third of a second. When the
    /// power-up's level rises, the modifier is removed, and the new value follows within the same time.
    /// </summary>
    public static Graph StandingOrder(
        string powerUpId, string stat, ModifierTag tag, Func<Value[], Value> all, string? visualEffect = null, bool keepsOldValue = false)
    {
        var graph = new Graph();
        var give = Modify(tag, PowerUpValue(powerUpId, stat), all([Without(tag, powerUpId)]), powerUpId, visualEffect);
        graph.Start.Then(give).Then(WaitTicks(10)).Then(give);
        if (!keepsOldValue)
            graph.Start.Then(WhenLevelChanges(powerUpId)).Then(Unmodify(tag, powerUpId, all([])));
        return graph;
    }

    /// <summary>Runs a step when the power-up is chosen, and again at each higher level.</summary>
    public static Graph AtEachLevel(string powerUpId, Step deed)
    {
        var graph = new Graph();
        graph.Start.Then(deed);
        graph.Start.Then(WhenLevelChanges(powerUpId)).Then(deed);
        return graph;
    }

    /// <summary>The end of a monster: if killed, it gives mana, and may move on to the rival; at the end of its path, it takes hearts.</summary>
    /// <param name="atDeath">Adds actions to its death, before it is removed.</param>
    public static Graph Mortal(bool isBoss = false, Func<Step, Step>? atDeath = null)
    {
        var graph = new Graph(isPassive: true);
        var data = new Node(new EntityDataDefinition());
        var leave = Leave;
        leave.Then(End);

        var death = graph.Start.Then(WhenDead);
        death.Then(If(data[PortId.ManaOnDeath])).Then(GiveMana(WaveValue("baseMana") * Stat("manaFactor") * GetBonus("mana_rush")));
        death.Then(If(data[PortId.RespawnOnEnemy])).Then(new Step(new RegisterMonsterForSpawnDefinition())
            .With(PortId.PlayerEntity, Rival).With(PortId.RespawnOnEnemy, false));
        atDeath?.Invoke(death);
        death.Then(leave);

        // On the world map, a boss that gets through ends the battle. In a duel, it takes the hearts defined for it.
        var hearts = Stat(Monster.HeartDamage);
        graph.Start.Then(WhenTargetReached).Then(If(MoreThan(OwnHealth, 0f)))
            .Then(Damage(isBoss ? Choose(IsPvE, 3f, hearts) : hearts, OwnPlayer))
            .Then(leave);
        return graph;
    }
}
