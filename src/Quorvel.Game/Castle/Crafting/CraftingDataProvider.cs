using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Productions;
using Quorvel.Simulation;
using Quorvel.Tutorials;

namespace Quorvel.Crafting;

public interface ICraftingDataProvider
{
    bool IsCraftingInProgress { get; }

    /// <summary>null while the pot is empty.</summary>
    SpellDefinition? GetCurrentCraftingResult();

    /// <summary>Of all copies that have not been collected.</summary>
    (TimeSpan Remaining, TimeSpan Total) GetRemainingCraftingTime();

    (TimeSpan Remaining, TimeSpan Total) GetRemainingCraftingTime(string sourceId, int slotIndex);

    (long Done, long Total) GetCurrentCraftingAmount();

    /// <summary>What finishing everything at once costs now.</summary>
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
        // If the clock was put back, nothing has begun yet: there is never more left than the whole.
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
        // The lesson about brewing lets the player finish his first spell for nothing.
        if (!IsCraftingInProgress || !tutorials.IsTutorialFinished(TutorialKeys.CraftingRoomTutorial))
            return 0;
        var constants = definitions.Get<GlobalConstantsDefinition>("premiumFeatures");
        double exponent = constants.GetValue("timeCutPremiumCostExponent"), factor = constants.GetValue("timeCutPremiumCostFactor");
        return (long)Math.Ceiling(Math.Pow(GetRemainingCraftingTime().Remaining.TotalSeconds, exponent) * factor);
    }
}

static class CraftingRecipes
{
    /// <summary>For one copy. Never nothing at all, or nobody could count how many are in the pot.</summary>
    internal static TimeSpan GetCraftingDuration(this SpellDefinition spell) =>
        spell.Recipe!.Duration is var duration && duration > TimeSpan.Zero ? duration : TimeSpan.FromTicks(1);
}
