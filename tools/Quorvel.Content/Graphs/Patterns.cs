using Quorvel.Simulation;
using static Quorvel.Content.Vocabulary;

namespace Quorvel.Content;

/// <summary>What many graphs have in common.</summary>
static class Patterns
{
    /// <summary>The share of its flight that a projectile covers in a tick.</summary>
    const float Fast = 0.125f;

    const float Heavy = 0.0625f;

    /// <summary>Aims, shoots, and does it again.</summary>
    /// <param name="afterShot">What else happens with every shot.</param>
    public static Graph Shooter(string unitId, Value target, bool isHeavy = false, Action<Step>? afterShot = null)
    {
        var graph = new Graph();
        var attack = new Step(new AttackDefinition()).With(PortId.Entities, MonstersInRange(target));
        var shot = graph.Start.Then(attack).Then(Shoot(unitId + "_projectile", isHeavy ? Heavy : Fast, attack[PortId.Entities]));
        afterShot?.Invoke(shot);
        shot.Then(WaitTicks(1)).Then(attack);
        return graph;
    }

    /// <summary>A projectile whose target may be gone when it arrives: then nothing happens.</summary>
    /// <param name="hit">Begins at the given step, with the target, and gives the last step.</param>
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

    /// <summary>Hits everybody else around the target, and shows it.</summary>
    public static Step Splash(this Step step, Value target, float radius) => step
        .Then(Damage(AttackDamage("area_damage") * GetBonus("multi_damage"), OwnMonsters(Except(target), Within(radius, target))))
        .Then(ShowAt("vfx_splash", target));

    /// <summary>What a power-up adds to damage of one sort: 1 without it.</summary>
    public static Value GetBonus(string playerVariable) => Read(playerVariable, VariableSource.Player) + 1f;

    /// <summary>An effect that puts a modifier on its entity and takes it away again. It runs out whatever happens to the entity.</summary>
    public static Graph Effect(
        string id, ModifierTag tag, Value? value, Value seconds, string? visualEffect = null, bool force = false)
    {
        var graph = new Graph(isPassive: true);
        graph.Start.Then(Modify(tag, value, group: id, effect: visualEffect, force: force)).Then(Wait(seconds)).Then(Unmodify(tag, id)).Then(End);
        return graph;
    }

    /// <summary>
    /// A lasting order of a player: whoever lacks the modifier gets it within a third of a second, also those who come later. A higher
    /// level of the power-up takes it away, and the new value follows at once.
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

    /// <summary>Does something when the power-up is chosen, and again with each higher level.</summary>
    public static Graph AtEachLevel(string powerUpId, Step deed)
    {
        var graph = new Graph();
        graph.Start.Then(deed);
        graph.Start.Then(WhenLevelChanges(powerUpId)).Then(deed);
        return graph;
    }

    /// <summary>
    /// How a monster ends: it pays mana, sends a stray one to the rival, or takes hearts at the end of its path.
    /// </summary>
    /// <param name="atDeath">What happens before it goes.</param>
    public static Graph Mortal(bool isBoss = false, Func<Step, Step>? atDeath = null)
    {
        var graph = new Graph(isPassive: true);
        var data = new Node(new EntityDataDefinition());
        var leave = Leave;
        leave.Then(End);

        var death = graph.Start.Then(WhenDead);
        death.Then(If(data[PortId.ManaOnDeath])).Then(GiveMana(WaveValue("baseMana") * Stat("manaFactor")));
        death.Then(If(data[PortId.RespawnOnEnemy])).Then(new Step(new RegisterMonsterForSpawnDefinition())
            .With(PortId.PlayerEntity, Rival).With(PortId.RespawnOnEnemy, false));
        atDeath?.Invoke(death);
        death.Then(leave);

        // A boss that gets through ends a battle of the world map; in a duel it costs what it costs.
        var hearts = Stat(Monster.HeartDamage);
        graph.Start.Then(WhenTargetReached).Then(If(MoreThan(OwnHealth, 0f)))
            .Then(Damage(isBoss ? Choose(IsPvE, 3f, hearts) : hearts, OwnPlayer))
            .Then(leave);
        return graph;
    }
}
