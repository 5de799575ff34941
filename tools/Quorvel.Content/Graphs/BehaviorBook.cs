using Quorvel.Simulation;

namespace Quorvel.Content;

/// <summary>The graphs of everything that acts in a battle, by id. Graphs with the same id run in parallel.</summary>
static class BehaviorBook
{
    public static SortedDictionary<string, List<BehaviorModel>> Write()
    {
        var book = new SortedDictionary<string, List<BehaviorModel>>(StringComparer.Ordinal);
        foreach (var graphs in new[] { UnitGraphs.Create(), MonsterGraphs.Create(), PowerUpGraphs.Create(), SpellGraphs.Create() })
        {
            foreach (var (id, models) in graphs)
                book.Add(id, [.. models.Select(graph => graph.ToModel(id))]);
        }

        return book;
    }
}
