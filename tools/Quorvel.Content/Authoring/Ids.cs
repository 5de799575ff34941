namespace Quorvel.Content;

/// <summary>Every id of the game. Whatever another file names or describes stands here.</summary>
sealed class Ids
{
    public const string File = "ids.yaml";

    public required List<string> Units { get; init; }
    public required List<string> Monsters { get; init; }
    public required List<string> PowerUps { get; init; }
    public required List<string> Spells { get; init; }
    public required List<string> Resources { get; init; }
    public required List<string> Arenas { get; init; }
    public required List<string> Chests { get; init; }
    public required List<string> Rooms { get; init; }
    public required List<string> KitchenStages { get; init; }

    /// <summary>The numbers that units, power-ups and spells have.</summary>
    public required List<string> Stats { get; init; }

    public required List<string> DisplayStats { get; init; }

    public void Check(Faults faults)
    {
        foreach (var group in new[] { Units, Monsters, PowerUps, Spells, Resources, Arenas, Chests, Rooms, KitchenStages }
            .SelectMany(ids => ids)
            .GroupBy(id => id)
            .Where(group => group.Count() > 1))
            faults.Add(File, group.Key, "stands here twice; every id means one thing.");
    }
}

/// <summary>What one file says about each id, in the order of the list of ids.</summary>
sealed class Described<T>
{
    readonly List<(string Id, T Value)> entries = [];

    public Described(Faults faults, string file, List<string> ids, Dictionary<string, T> entries)
    {
        foreach (var id in ids)
        {
            if (entries.TryGetValue(id, out var value))
                this.entries.Add((id, value));
            else
                faults.Add(file, id, $"is missing; describe it here or take it out of {Ids.File}.");
        }

        foreach (var id in entries.Keys.Except(ids))
            faults.Add(file, id, $"is not in {Ids.File}; add it there or mend its name.");
    }

    public IReadOnlyList<(string Id, T Value)> Entries => entries;
}
