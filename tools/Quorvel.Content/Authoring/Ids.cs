namespace Quorvel.Content;

/// <summary>All ids of the game. Everything that other files name or describe must be listed here.</summary>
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

    /// <summary>The numeric properties of units, power-ups and spells.</summary>
    public required List<string> Stats { get; init; }

    public required List<string> DisplayStats { get; init; }

    public void Check(Faults faults)
    {
        foreach (var group in new[] { Units, Monsters, PowerUps, Spells, Resources, Arenas, Chests, Rooms, KitchenStages }
            .SelectMany(ids => ids)
            .GroupBy(id => id)
            .Where(group => group.Count() > 1))
            faults.Add(File, group.Key, "is listed twice; ids must be unique.");
    }
}

/// <summary>A file's descriptions of the ids, in the order in which these are listed. Reports missing and unknown ones.</summary>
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
                faults.Add(file, id, $"is missing; describe it here or remove it from {Ids.File}.");
        }

        foreach (var id in entries.Keys.Except(ids))
            faults.Add(file, id, $"is not in {Ids.File}; add it there or correct its name.");
    }

    public IReadOnlyList<(string Id, T Value)> Entries => entries;
}
