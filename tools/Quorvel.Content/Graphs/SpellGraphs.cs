using Quorvel.Simulation;
using static Quorvel.Content.Vocabulary;

namespace Quorvel.Content;

/// <summary>What spells do for the player who casts them, and the hero's bell.</summary>
static class SpellGraphs
{
    public static Dictionary<string, Graph[]> Create() => new()
    {
        ["spell_petrify"] = [StoneBroth()],
        ["spell_miniBoss"] = [Cast("spell_miniBoss", Send("monster_miniBossSpell", Rival, WaveHealth))],
        ["spell_cloning"] =
        [
            Cast("spell_cloning", new Step(new SpawnUnitDefinition())
                .With(PortId.PlayerEntityId, OwnPlayerId)
                .With(PortId.SpawnData, Value.Of(
                    new GetLastCreatedUnitSpawnDataDefinition(), PortId.SpawnData, (PortId.PlayerEntity, OwnPlayer)))),
        ],
        ["spell_secondChance"] = [Cast("spell_secondChance", Shuffle(OwnUnits()), RaiseRank(OwnUnits(LowestRank, Drawn(1))))],
        ["spell_allIn"] =
        [
            Cast("spell_allIn", RunForNobody("fx_all_in", OwnMonsters(Bosses)), RunForNobody("fx_all_in_rest", OwnUnits())),
        ],
        ["ability_hero_trainer"] = [DinnerBell()],
    };

    /// <summary>Removes the spell from its player by ending the graph, as the player entity must stay.</summary>
    static Graph Cast(string animation, params Step[] deeds)
    {
        var graph = new Graph();
        var last = graph.Start.Then(new Step(new TriggerSpellAnimationDefinition { DefinitionId = animation }));
        foreach (var deed in deeds)
            last = last.Then(deed);
        last.Then(End);
        return graph;
    }

    static Graph StoneBroth()
    {
        const string Id = "spell_petrify";

        var graph = new Graph();
        var victims = ForEach(RivalUnits(Without(ModifierTag.Petrify), Drawn(SpellValue(Id, "leaping_targets"))));
        var victim = victims[PortId.IterationEntity];
        graph.Start.Then(victims).Then(End);
        victims.Each(new Step(new TriggerSpellAnimationDefinition { DefinitionId = Id, TargetType = ItemAnimationTargetType.EntityId })
                .With(PortId.EntityId, Value.Of(new GetEntityIdDefinition(), PortId.EntityId, (PortId.Entity, victim))))
            .Then(RunForNobody("fx_petrify_long", victim));
        return graph;
    }

    static Graph DinnerBell()
    {
        var graph = new Graph();
        graph.Start.Then(RunForNobody("fx_bell_stun", OwnMonsters()))
            .Then(RunForNobody("fx_bell_cheer", OwnUnits()))
            .Then(Ring("vfx_bell_ring", VisualEffectVisibilityType.OwnPlayer))
            .Then(Ring("vfx_bell_ring_rival", VisualEffectVisibilityType.OtherPlayer))
            .Then(Leave);
        return graph;

        // Each effect's template places it at the board of the player who rings.
        static Step Ring(string effect, VisualEffectVisibilityType viewer) =>
            new(new VisualEffectDefinition { VisualEffectId = effect, Placement = VisualEffectPlacement.GlobalPosition, VisibleToPlayer = viewer });
    }
}
