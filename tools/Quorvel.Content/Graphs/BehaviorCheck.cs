using Quorvel.Simulation;

namespace Quorvel.Content;

/// <summary>Checks the rules that all graphs must follow.</summary>
static class BehaviorCheck
{
    const string Folder = "tools/Quorvel.Content/Graphs";

    // The game implements these itself.
    static readonly string[] WithoutGraph = ["powerUp_spiritSurge", "powerUp_bestDeal"];

    public static void Run(IReadOnlyDictionary<string, List<BehaviorModel>> behaviors, ContentPack pack)
    {
        foreach (var id in pack.Ids.Units.Concat(pack.Ids.Monsters).Concat(pack.Ids.PowerUps).Concat(pack.Ids.Spells).Except(WithoutGraph))
            Expect(pack, id, behaviors.ContainsKey(id), $"needs a graph in {Folder}.");

        var factory = new BehaviorFactory();
        foreach (var (id, models) in behaviors)
        {
            factory.CreateBehaviors(models);
            var nodes = models.SelectMany(model => model.NodeDefinitions).ToList();
            foreach (var missing in GetNamedGraphs(models).Where(named => !behaviors.ContainsKey(named)))
                Expect(pack, id, false, $"refers to the graph {missing}, which does not exist.");

            if (pack.Ids.Monsters.Contains(id))
            {
                Expect(pack, id, nodes.OfType<IsDeadDefinition>().Count() == 1, "needs exactly one IsDead node, because each one counts a death.");
                Expect(
                    pack,
                    id,
                    !nodes.OfType<OnDestroyDefinition>().Any(),
                    "monsters cannot act after they have been removed; use the monster's death instead of OnDestroy.");
            }

            if (pack.Content.Units.Units.TryGetValue(id, out var unit))
            {
                var attacks = nodes.OfType<AttackDefinition>().Any();
                Expect(
                    pack,
                    id,
                    attacks == unit.Stats.GetValueOrDefault("attack_speed")?.Base > 0,
                    "attacks without an attack_speed, or has one but never attacks.");
            }
        }

        CheckValues(pack, [.. behaviors.Values.SelectMany(models => models).SelectMany(model => model.NodeDefinitions)
            .OfType<BalancingValueDefinition>().Select(value => (value.DefinitionIdName, value.ValueName))]);
        foreach (var link in factory.DeadLinks)
            pack.Faults.Add(Folder, "links", link);
    }

    /// <summary>A number that no graph reads would only change the description, and a missing one would stop the battle.</summary>
    static void CheckValues(ContentPack pack, HashSet<(string Id, string Name)> read)
    {
        foreach (var (id, powerUp) in pack.Content.PowerUps.Where(powerUp => !WithoutGraph.Contains(powerUp.Key)))
            Compare(PowerUp.File, id, [powerUp.Variable]);
        foreach (var (id, spell) in pack.Content.Spells)
            Compare(Spell.File, id, [.. spell.Variables.Keys]);

        void Compare(string file, string id, List<string> written)
        {
            var asked = read.Where(value => value.Id == id).Select(value => value.Name).ToList();
            foreach (var name in written.Except(asked))
                pack.Faults.Add(file, id, $"{name} is not read by any graph in {Folder}; remove it or use it there.");
            foreach (var name in asked.Except(written))
                pack.Faults.Add(file, id, $"needs {name}, because its graph reads it.");
        }
    }

    /// <summary>The ids of all behaviours that a graph adds or spawns.</summary>
    static IEnumerable<string> GetNamedGraphs(List<BehaviorModel> models)
    {
        foreach (var model in models)
        {
            foreach (var path in model.NodeDefinitions.OfType<SpawnPathEffectDefinition>())
                yield return path.DefinitionId;
            foreach (var link in model.Links.Where(link => link.TargetPortId is PortId.BehaviorId or PortId.MonsterDefinitionId))
            {
                if (model.GetDefinition(link.SourceId) is ValueDefinition { ValueString: { } named })
                    yield return named;
            }
        }
    }

    static void Expect(ContentPack pack, string id, bool holds, string whatToDo)
    {
        if (!holds)
            pack.Faults.Add(Folder, id, whatToDo);
    }
}
