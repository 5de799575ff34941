using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Productions;
using Quorvel.Simulation;
using Quorvel.Tutorials;

namespace Quorvel.Crafting;

public interface ICraftingDataProvider
{
    bool IsCraftingInProgress { get; }

    /// <summary>The spell in production; null if the queue is empty.</summary>
    SpellDefinition? GetCurrentCraftingResult();

    /// <summary>The time for all copies that have not been collected yet.</summary>
    (TimeSpan Remaining, TimeSpan Total) GetRemainingCraftingTime();

    (TimeSpan Remaining, TimeSpan Total) GetRemainingCraftingTime(string sourceId, int slotIndex);

    (long Done, long Total) GetCurrentCraftingAmount();

    /// <summary>The current price for finishing all copies immediately.</summary>
    long GetInstantCollectPremiumAmount();
}

sealed class CraftingDataProvider(
    CraftingModel model,
    IProductionDataProvider productions,
    IDateTimeProvider dateTime,
    IGameDefinitionDataProvider definitions,
    ITutorialDataProvider tutorials) : ICraftingDataProvider
{
    public bool IsCraftingInProgress => model.CurrentlyInProgressSpell is not null;
    public SpellDefinition? GetCurrentCraftingResult() => model.CurrentlyInProgressSpell;

    public (TimeSpan Remaining, TimeSpan Total) GetRemainingCraftingTime() =>
        GetRemainingCraftingTime(CraftingModel.CraftingProductionSourceId, CraftingModel.CraftingSlot);

    public (TimeSpan Remaining, TimeSpan Total) GetRemainingCraftingTime(string sourceId, int slotIndex)
    {
        if (productions.GetProductionForSourceAndSlot(sourceId, slotIndex) is not { } production)
            return default;
        // Clamped, because a clock that was set back would yield more time than the whole queue takes.
        long remaining = Math.Clamp((production.EndsAt - dateTime.UtcNow).Ticks, 0, production.Duration.Ticks);
        return (TimeSpan.FromTicks(remaining), production.Duration);
    }

    public (long Done, long Total) GetCurrentCraftingAmount()
    {
        if (model.CurrentlyInProgressSpell is not { } spell)
            return default;
        var (remaining, whole) = GetRemainingCraftingTime();
        var one = spell.GetCraftingDuration();
        long total = (long)Math.Ceiling(whole / one);
        return (total - (long)Math.Ceiling(remaining / one), total);
    }

    public long GetInstantCollectPremiumAmount()
    {
        // Free until the crafting tutorial is finished, which lets the player finish their first spell immediately.
        if (!IsCraftingInProgress || !tutorials.IsTutorialFinished(TutorialKeys.CraftingRoomTutorial))
            return 0;
        var constants = definitions.Get<GlobalConstantsDefinition>("premiumFeatures");
        double exponent = constants.GetValue("timeCutPremiumCostExponent"), factor = constants.GetValue("timeCutPremiumCostFactor");
        return (long)Math.Ceiling(Math.Pow(GetRemainingCraftingTime().Remaining.TotalSeconds, exponent) * factor);
    }
}

static class CraftingRecipes
{
    /// <summary>The time for one copy. Never zero, because the number of queued copies is computed from the duration.</summary>
    internal static TimeSpan GetCraftingDuration(this SpellDefinition spell) =>
        spell.Recipe!.Duration is var duration && duration > TimeSpan.Zero ? duration : TimeSpan.FromTicks(1);
}
