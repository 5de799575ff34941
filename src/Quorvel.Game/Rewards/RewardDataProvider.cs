using System.Globalization;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;

namespace Quorvel.Rewards;

/// <param name="handlers">Resolved lazily, because the handlers depend on the reward services.</param>
public sealed class RewardDataProvider(
    Lazy<IReadOnlyList<IRewardHandler>> handlers, IPlayersDataProvider players, IUnitsDataProvider units) : IRewardDataProvider
{
    const string NoIcon = "undefined";

    readonly LocalLogger logger = new(LoggerGame.Game_Rewards);
    readonly Lazy<Dictionary<Type, IRewardHandler>> handlersByType = new(() =>
    {
        Dictionary<Type, IRewardHandler> byType = [];
        foreach (var handler in handlers.Value)
            byType[handler.HandledRewardType] = handler;
        return byType;
    });

    public IRewardHandler? GetRewardHandler(Type rewardType) => handlersByType.Value.GetValueOrDefault(rewardType);
    public string? GetNameTranslation(IReward reward) => GetRewardHandler(reward.GetType())?.GetNameTranslation(reward);
    public string? GetDescriptionTranslation(IReward reward) => GetRewardHandler(reward.GetType())?.GetDescriptionTranslation(reward);

    public string? GetRewardIconPath(IReadOnlyList<IReward>? rewards)
    {
        if (rewards?.OfType<LootContainerReward>().FirstOrDefault() is { } container)
            return container.GetAssetId();
        return rewards?.OfType<RandomReward>().FirstOrDefault()?.GetAssetId() ?? NoIcon;
    }

    // ------------------------------------------------------------------ random rewards

    public PickedRewardResult PickRewards(IReward reward, ISeedProvider? seedProvider) => new([.. Pick(reward, seedProvider, 0)]);

    /// <param name="randomRewardParents">The nesting depth. It is part of the seed, so that nested random rewards don't repeat the draw of their parent.</param>
    IEnumerable<PickedReward> Pick(IReward reward, ISeedProvider? seedProvider, long randomRewardParents)
    {
        if (!RewardHelpers.IsCollectionReward(reward))
            return [new(reward, null)];

        var playerSeed = players.GetOwnPlayer().RandomSeed;
        var seed = PseudoRandom.MergeSeeds(playerSeed, seedProvider, randomRewardParents, reward);
        logger.Log(string.Create(
            CultureInfo.InvariantCulture,
            $"PlayerRandomSeed: {playerSeed}\nSeedProvider: {seedProvider?.GetRandomSeed()}\nRandomRewardParents: {randomRewardParents}"
            + $"\nReward: {reward.GetRandomSeed()}\nFinal Seed: {seed.Seed}"));

        return reward switch
        {
            LootContainerReward container => [.. container.GetRewards().SelectMany(child => Pick(child, seedProvider, randomRewardParents))],
            RandomReward random => PickOne(random, seed, seedProvider, randomRewardParents),
            _ => PickCards((RandomCardReward)reward, seed),
        };
    }

    IEnumerable<PickedReward> PickOne(RandomReward random, MergedSeed seed, ISeedProvider? seedProvider, long randomRewardParents)
    {
        if (!random.CanBePicked)
            return Nothing(random, "there is nothing to choose from");

        var picked = PseudoRandom.GetByProbability(seed.Seed, random.GetRewardsWithChances());
        return RewardHelpers.IsCollectionReward(picked) ? Pick(picked, seedProvider, randomRewardParents + 1) : [new(picked, seed)];
    }

    IEnumerable<PickedReward> PickCards(RandomCardReward cards, MergedSeed seed)
    {
        var available = units.GetUnlockedUnits(cards.Rarity);
        if (available.Count == 0)
            return Nothing(cards, $"no {cards.Rarity} unit is available");

        // Sort by ID, so that the draw doesn't depend on the order of the game design.
        available.Sort((a, b) => string.CompareOrdinal(a.DefinitionId, b.DefinitionId));
        foreach (var candidate in available)
            Diagnostics.Log($"Filer: Unlocked units: {candidate.DefinitionId}");
        var unit = PseudoRandom.GetByEqualProbability(seed.Seed, available);
        return [new(new ResourceReward(unit.UpgradeResource!, cards.Amount, new(unit.DefinitionId, null, null)), seed)];
    }

    /// <summary>An invalid reward yields nothing instead of throwing, so that the player still gets the rewards after it.</summary>
    PickedReward[] Nothing(IReward reward, string why)
    {
        logger.Warning($"Reward '{reward.GetRewardId()}' gives nothing: {why}.");
        return [];
    }

    // ------------------------------------------------------------------ lists for the UI

    public List<IReward> CalculateDifference(IReadOnlyList<IReward?> current, IReadOnlyList<IReward?> previous) =>
        Difference(current.OfType<IReward>(), previous.OfType<IReward>(), AreEqual);

    public List<(IReward Reward, int Chance)> MergeRewardsWithChancesForDisplay(IReadOnlyList<(IReward Reward, int Chance)> source)
    {
        List<(IReward Reward, int Chance)> merged = [];
        foreach (var (reward, chance) in source)
        {
            var index = merged.FindIndex(known => AreEqual(known.Reward, reward));
            if (index < 0)
                merged.Add((reward, chance));
            else
                merged[index] = (merged[index].Reward, merged[index].Chance + chance);
        }

        return merged;
    }

    public List<IReward> Unpack(IReadOnlyList<IReward> rewards) =>
        [.. rewards.SelectMany(reward => reward is LootContainerReward container ? Unpack(container.GetRewards()) : [reward])];

    public List<IReward> GetSummarizedRewards(IReadOnlyList<IReward> rewards) =>
    [
        .. rewards.OfType<ResourceReward>()
            .GroupBy(reward => reward.Resource)
            .Select(same => new ResourceReward(same.Key, same.Sum(reward => reward.Amount), new(same.Key.DefinitionId, null, null))),
        .. rewards.Where(reward => reward is not ResourceReward),
    ];

    static bool AreEqual(IReward a, IReward b) => (a, b) switch
    {
        (RandomReward x, RandomReward y) => Difference(x.GetRewardsWithChances(), y.GetRewardsWithChances(), AreEqual).Count == 0,
        (QuantifiableReward x, QuantifiableReward y) => x.GetRewardId() == y.GetRewardId() && x.Amount == y.Amount,
        _ => a.GetRewardId() == b.GetRewardId(),
    };

    static bool AreEqual((IReward Reward, int Chance) a, (IReward Reward, int Chance) b) => a.Chance == b.Chance && AreEqual(a.Reward, b.Reward);

    /// <summary>Each item of <paramref name="previous"/> cancels out one equal item of <paramref name="current"/>.</summary>
    static List<T> Difference<T>(IEnumerable<T> current, IEnumerable<T> previous, Func<T, T, bool> areEqual)
    {
        List<T> left = [.. previous], added = [];
        foreach (var item in current)
        {
            var partner = left.FindIndex(other => areEqual(item, other));
            if (partner < 0)
                added.Add(item);
            else
                left.RemoveAt(partner);
        }

        return added;
    }
}
