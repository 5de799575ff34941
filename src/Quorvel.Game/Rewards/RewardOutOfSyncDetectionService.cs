using System.Globalization;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Records;

namespace Quorvel.Rewards;

/// <summary>Compares the random rewards drawn by the game with those drawn by the server. Both use the same seeds, so differences are logged as errors.</summary>
public sealed class RewardOutOfSyncDetectionService
{
    /// <summary>Limits the list: without a server, it is never compared and cleared.</summary>
    const int MaxRemembered = 200;

    readonly List<RewardsReceivedResponse> responses = [];
    readonly Queue<PickedChestReward> pickedChestRewards = [];

    sealed record PickedChestReward(string? RewardChestId, MergedSeed? MergedSeed, IReward PickedReward);

    public void AddRewardsReceivedResponse(RewardsReceivedResponse response) => responses.Add(response);

    public void AddChestReward(string? rewardChestId, MergedSeed? mergedSeed, IReward pickedReward)
    {
        if (pickedChestRewards.Count == MaxRemembered)
            pickedChestRewards.Dequeue();
        pickedChestRewards.Enqueue(new(rewardChestId, mergedSeed, pickedReward));
    }

    /// <summary>Compares the rewards. Call this when all pending requests have been answered.</summary>
    public void OnRequestQueueCompleted()
    {
        List<ReceivedRewardDto> received = [.. responses.SelectMany(response => response.Rewards)];
        received.ForEach(Check);
        responses.Clear();
        if (received.Count > 0)
            pickedChestRewards.Clear();
    }

    void Check(ReceivedRewardDto received)
    {
        // The list is ordered from the innermost parent to the outermost.
        if (received.Parents.FindAll(parent => parent.SeedInfo is not null) is not [var direct, ..] parents)
            return;

        var chestId = parents[^1].RewardId;
        List<PickedChestReward> candidates = [.. pickedChestRewards.Where(picked => picked.RewardChestId == chestId)];
        if (candidates.Count == 0)
            Report(chestId, "Was never given out on FE side");
        else if (!candidates.Exists(picked => picked.MergedSeed?.Seed == direct.SeedInfo!.Seed))
            Report(direct.RewardId, "Was given out on FE with different seed. \nBE: "
                + Describe(direct.SeedInfo!.Seed, direct.SeedInfo.MergedSeeds)
                + "\nFE: " + string.Join("\n or ", candidates.Select(picked => Describe(picked.MergedSeed?.Seed, picked.MergedSeed?.MergedSeeds))));
    }

    static string Describe(long? seed, List<long>? mergedSeeds) => string.Create(
        CultureInfo.InvariantCulture,
        $"{seed} (merged from {string.Join(", ", (mergedSeeds ?? []).Select(part => part.ToString(CultureInfo.InvariantCulture)))})");

    static void Report(string? chestId, string message)
    {
        CoreLogger.Log(LoggerGame.Game_Error, $"Detected out of sync chest reward '{chestId}'. {message}");
        CoreLogger.Error(LoggerGame.Game_Error, "Chest reward out of sync");
    }
}
