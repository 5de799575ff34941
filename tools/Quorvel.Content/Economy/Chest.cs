namespace Quorvel.Content;

/// <summary>A chest, as authored. It is packed into each reward that names it.</summary>
sealed class Chest
{
    public const string File = "chests.yaml";

    public required string Always { get; init; }

    /// <summary>The rewards to draw from, with their weights.</summary>
    public required Dictionary<string, int> OneOf { get; init; }

    public static void Check(ContentPack pack)
    {
        foreach (var (id, chest) in new Described<Chest>(pack.Faults, File, pack.Ids.Chests, pack.Content.Chests).Entries)
        {
            pack.At(File, id).Expect(chest.OneOf.Count > 0, "needs at least one reward in oneOf.");

            // Rewards are drawn by whole percentages: a smaller chance would count as 0, and the reward never be drawn.
            var total = chest.OneOf.Values.Sum();
            foreach (var (reward, weight) in chest.OneOf)
                pack.At(File, id).Expect(weight > 0 && weight * 100 >= total, $"'{reward}' needs a chance of at least one percent.");
        }
    }
}
