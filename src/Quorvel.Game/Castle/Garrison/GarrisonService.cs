using Quorvel.Audio;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Productions;
using Quorvel.Rewards;

namespace Quorvel.Garrison;

/// <summary>Makes rewards while the player is away. The same production always yields the same, however often one looks.</summary>
public interface IGarrisonService
{
    /// <summary>Grants what has been made so far, and begins anew.</summary>
    /// <param name="origin">Where each reward begins its flight to the top bar. null: nobody looks.</param>
    void CollectProduction(Func<IReward, FlyingResourceOrigin>? origin);

    /// <summary>What collecting would grant now.</summary>
    List<IReward> GetCurrentProducedRewards();

    /// <summary>Goes on when the piles are full.</summary>
    TimeSpan GetGarrisonProductionRuntime();

    /// <summary>Begins anew and grants nothing.</summary>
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

        // First the new production, then the goods: whatever goes wrong with them, they must not be there to collect again.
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

    /// <summary>Whole pieces only. The roundings are those of the game's numbers since its first day.</summary>
    static float GetMaximum(float generationRate, TimeSpan productionTime) =>
        MathF.Floor((float)(productionTime.TotalSeconds / 60 * (generationRate / 60)));

    /// <summary>Each piece has its own luck, and keeps it: what lies on the piles stays there while more is made.</summary>
    static long CountKept(Production production, GarrisonProductionVO.RewardProductionVO line, long made)
    {
        // What merging the three seeds gives, without a list for every coin.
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
