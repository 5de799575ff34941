namespace Quorvel.Content;

/// <summary>A chest as its author sees it. It is packed wherever a reward names it.</summary>
sealed class Chest
{
    public const string File = "chests.yaml";

    public required string Always { get; init; }

    /// <summary>Rewards with their weights.</summary>
    public required Dictionary<string, int> OneOf { get; init; }

    public static void Check(ContentPack pack)
    {
        foreach (var (id, chest) in new Described<Chest>(pack.Faults, File, pack.Ids.Chests, pack.Content.Chests).Entries)
        {
            pack.At(File, id).Expect(chest.OneOf.Count > 0, "needs a prize in oneOf.");

            // Chances are whole percentages: a smaller one would read 0 and never come.
            var total = chest.OneOf.Values.Sum();
            foreach (var (reward, weight) in chest.OneOf)
                pack.At(File, id).Expect(weight > 0 && weight * 100 >= total, $"'{reward}' needs a chance of at least one percent.");
        }
    }
}
