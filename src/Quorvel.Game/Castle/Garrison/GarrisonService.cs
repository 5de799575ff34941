using Quorvel.Audio;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Productions;
using Quorvel.Rewards;

namespace Quorvel.Garrison;

/// <summary>Produces rewards over time, even while the game is closed. The same production always yields the same rewards.</summary>
public interface IGarrisonService
{
    /// <summary>Grants the rewards produced so far, and restarts the production.</summary>
    /// <param name="origin">Returns where a reward's flight to the top bar starts; null for no animation.</param>
    void CollectProduction(Func<IReward, FlyingResourceOrigin>? origin);

    /// <summary>The rewards that collecting would grant now.</summary>
    List<IReward> GetCurrentProducedRewards();

    /// <summary>Continues to grow after the production has reached its maximum.</summary>
    TimeSpan GetGarrisonProductionRuntime();

    /// <summary>Restarts the production without granting anything.</summary>
    void StartProduction();
}

sealed class GarrisonService(
    IGarrisonDataProvider garrison,
    IProductionService productionService,
    IProductionDataProvider productions,
    IRewardService rewards,
    IDateTimeProvider dateTime,
    IAudioService audio,
    AudioAssetCatalogue sounds,
    IMessageHubService messageHub) : IGarrisonService
{
    internal const string ProductionSourceId = "room_garrison";
    internal const int ProductionSlot = 0;

    Production? RunningProduction => productions.GetProductionForSourceAndSlot(ProductionSourceId, ProductionSlot);

    public void CollectProduction(Func<IReward, FlyingResourceOrigin>? origin)
    {
        var collected = RunningProduction;
        var produced = GetCurrentProducedRewards();

        // Restart the production first: if granting a reward fails, the rewards must not be collectable again.
        StartProduction();
        List<IReward> gained = [];
        foreach (var reward in produced)
            gained.AddRange(rewards.GainReward(reward, collected, ResourceUpdateSource.Undefined, origin?.Invoke(reward)));
        audio.PlaySoundEffect(sounds.IdleLayer_CollectCoinsReward);
        messageHub.Publish(new RewardMessages.ShowNewUnits(gained));
    }

    public void StartProduction() => productionService.UpdateProduction(
        new(ProductionSourceId, ProductionSlot, dateTime.UtcNow, garrison.GetGarrisonData().ProductionVO.ProductionTime));

    public TimeSpan GetGarrisonProductionRuntime() => productionService.GetCurrentProductionRuntime(ProductionSourceId, ProductionSlot);

    public List<IReward> GetCurrentProducedRewards()
    {
        List<IReward> produced = [];
        if (RunningProduction is not { } production)
            return produced;

        var data = garrison.GetGarrisonData().ProductionVO;
        float finished = productionService.CalculateFinishPercentage(production);
        foreach (var line in data.RewardProductions)
        {
            long made = (long)(finished * GetMaximum(line.GenerationRate, data.ProductionTime));
            if (made < 1)
                continue;
            if (line.Reward is not QuantifiableReward countable)
                produced.Add(line.Reward);
            else if (CountKept(production, line, made) is > 0 and var kept)
                produced.Add(countable.CopyWithAmount(kept));
        }
        return produced;
    }

    /// <summary>Rounded down to a whole amount. Keep the order of operations: the float results are part of the balancing.</summary>
    static float GetMaximum(float generationRate, TimeSpan productionTime) =>
        MathF.Floor((float)(productionTime.TotalSeconds / 60 * (generationRate / 60)));

    /// <summary>Applies the drop chance to each item, seeded by its index, so that rewards already produced don't change when more are added.</summary>
    static long CountKept(Production production, GarrisonProductionVO.RewardProductionVO line, long made)
    {
        // Equivalent to merging the three seeds, but without allocating a list per item.
        long seed = production.GetRandomSeed() ^ line.Reward.GetRandomSeed();
        long kept = 0;
        for (long piece = 0; piece < made; piece++)
        {
            if (PseudoRandom.IsRangeInProbability(seed ^ piece, line.DropChance))
                kept++;
        }
        return kept;
    }
}
