using System.Globalization;
using Quorvel.Data;
using Quorvel.Records;

namespace Quorvel.Content;

sealed class LaddersFile
{
    public const string File = "ladders.yaml";

    public const int TokensPerPveStep = 10;

    // One for each battle on Normal, Hard and Insane, and the one that is claimed from the start.
    const int PveSteps = (BattlesFile.Encounters * 3) + 1;
    const int SeasonDays = 14;
    const int MaxEventDays = 30;
    const string SeasonMarker = "arena_1";

    // These only count the progress on a ladder, and have no place in the top bar to fly to.
    static readonly string[] Unshowable = [ResourceIds.Trophies, ResourceIds.PveTokens, "season_pass_tokens"];

    public required Dictionary<long, string> Arena { get; init; }
    public required List<string> Pve { get; init; }
    public required int SeasonMarkerEvery { get; init; }
    public required List<SeasonStep> Season { get; init; }
    public required TrophyEvent TrophyEvent { get; init; }

    public void Pack(ContentPack pack)
    {
        PackArenaLadder(pack);

        pack.At(File, "seasonMarkerEvery").Expect(SeasonMarkerEvery > 0, "must be above 0.");
        var first = Season.Select(step => step.Tickets).ToList();
        pack.At(File, "season").Expect(
            first is [0, > 0, ..], "its first step must need 0 tickets and its second one more than 0, because exactly one step is claimed from the start.");
        pack.At(File, "pve").Expect(Pve.Count == PveSteps, $"has {Pve.Count} steps, but the map needs {PveSteps}.");
        PackLadder(pack, LadderIds.Pve, ResourceIds.PveTokens, 0, Pve.Select((rewards, index) => ((long)index * TokensPerPveStep, rewards)));
        PackLadder(pack, LadderIds.SeasonPassFree, "season_pass_tokens", -1, GetSeasonSteps(step => step.Free), SeasonDays);
        PackLadder(pack, LadderIds.SeasonPassPremium, "season_pass_tokens", -1, GetSeasonSteps(step => step.Premium), SeasonDays);

        var place = pack.At(File, "trophyEvent");
        CheckAscending(TrophyEvent.Tiers.Keys, place);
        place.Expect(TrophyEvent is { Days: > 0 and <= MaxEventDays, PauseDays: <= MaxEventDays }, $"must last 1 to {MaxEventDays} days, and pause no longer than that.");
        pack.Add(new TrophyEventDefinitionDto
        {
            Id = "trophy_event",
            UnlockTrophyAmount = TrophyEvent.UnlockTrophies,
            Duration = TimeSpan.FromDays(Math.Min(TrophyEvent.Days, MaxEventDays)),
            WaitTime = TimeSpan.FromDays(Math.Min(TrophyEvent.PauseDays, MaxEventDays)),
            RequiredResourceType = ResourceIds.Trophies,
            RewardTiers = [.. TrophyEvent.Tiers.Select(tier => new RewardTierDto
            {
                RequiredResourceAmount = tier.Key,
                Rewards =
                    pack.Rewards.Read(tier.Value, $"trophy_event_{tier.Key}", place.In(tier.Key.ToString(CultureInfo.InvariantCulture))),
            })],
        });
    }

    void PackArenaLadder(ContentPack pack)
    {
        var place = pack.At(File, "arena");
        CheckAscending(Arena.Keys, place);
        foreach (var (id, arena) in pack.Content.Arenas.Arenas)
            place.Expect(Arena.GetValueOrDefault(arena.Trophies) == id, $"its step {arena.Trophies} must be {id}, because the arena begins there.");

        // The game adds its own step at each of these amounts. It must coincide with an arena, as it would replace any other step.
        var unlocks = pack.Content.PowerUps.Select(entry => (entry.Key, entry.Value.Trophies))
            .Concat(pack.Content.Spells.Select(entry => (entry.Key, (long)entry.Value.Trophies)))
            .Concat(pack.Content.Castle.Rooms.Select(entry => (entry.Key, entry.Value.Trophies)))
            .Concat(pack.Content.Constants["questTypeUnlocks"].Select(entry => (entry.Key, (long)entry.Value)));
        foreach (var (id, trophies) in unlocks)
            place.Expect(
                pack.Ids.Arenas.Contains(Arena.GetValueOrDefault(trophies) ?? ""),
                $"{id} unlocks at {trophies} trophies; things can only be unlocked where an arena begins.");

        pack.Add(new LadderDefinitionDto
        {
            Id = LadderIds.Arena,
            RequiredResourceType = ResourceIds.Trophies,
            Steps = [.. Arena.Select(step => CreateStep(pack, LadderIds.Arena, step.Key, step.Key, step.Value, place))],
        });
    }

    IEnumerable<(long Amount, string Rewards)> GetSeasonSteps(Func<SeasonStep, string> getRewards) => Season.Select((step, index) =>
    {
        var number = index - 1;
        var hasMarker = number > 0 && number < Season.Count - 2 && number % Math.Max(SeasonMarkerEvery, 1) == 0;
        return (step.Tickets, getRewards(step) + (hasMarker ? "; " + SeasonMarker : ""));
    });

    static void PackLadder(
        ContentPack pack, string id, string resource, int firstStep, IEnumerable<(long Amount, string Rewards)> steps, int days = 0)
    {
        var place = pack.At(File, id);
        var all = steps.ToList();
        CheckAscending(all.Select(step => step.Amount), place);
        foreach (var (_, rewards) in all)
        {
            var shown = rewards.Split(' ')[0];
            place.Expect(
                !Unshowable.Contains(shown) && !shown.EndsWith("_core", StringComparison.Ordinal),
                $"'{rewards}' must not begin with {shown}, because the top bar has no place for it to fly to.");
        }

        pack.Add(new LadderDefinitionDto
        {
            Id = id,
            RequiredResourceType = resource,
            Duration = TimeSpan.FromDays(days),
            Steps = [.. all.Select((step, index) => CreateStep(pack, id, index + firstStep, step.Amount, step.Rewards, place))],
        });
    }

    static LadderStepDto CreateStep(ContentPack pack, string ladder, long step, long amount, string rewards, Place place)
    {
        var id = string.Create(CultureInfo.InvariantCulture, $"{ladder}_step_{step}");
        return new() { Id = id, RequiredResourceAmount = amount, Rewards = pack.Rewards.Read(rewards, id, place.In(id)) };
    }

    static void CheckAscending(IEnumerable<long> amounts, Place place)
    {
        var last = -1L;
        foreach (var amount in amounts)
        {
            place.Expect(amount > last, $"{amount} comes after {last}; list the steps in ascending order.");
            last = amount;
        }
    }
}

sealed class SeasonStep
{
    public required long Tickets { get; init; }
    public required string Free { get; init; }
    public required string Premium { get; init; }
}

sealed class TrophyEvent
{
    public required long UnlockTrophies { get; init; }
    public required int Days { get; init; }
    public required int PauseDays { get; init; }

    /// <summary>The rewards by the number of trophies won.</summary>
    public required Dictionary<long, string> Tiers { get; init; }
}
