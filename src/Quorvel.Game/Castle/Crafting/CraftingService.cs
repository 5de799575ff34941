using System.Globalization;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Productions;
using Quorvel.Spells;

namespace Quorvel.Crafting;

public interface ICraftingService
{
    /// <summary>Restores the current spell without publishing a message.</summary>
    void SetCurrentlyInProgressSpell(SpellDefinition? spellDefinition);

    /// <summary>Adds copies to the queue and takes their ingredients. The caller must check that the player has enough.</summary>
    void StartCrafting(SpellDefinition spellDefinition, long amount);

    /// <summary>Collects all finished copies; the others continue.</summary>
    void CollectCraftingResult(FlyingResourceOrigin? optionalFeedbackSource);

    /// <summary>Removes copies from the end of the queue. Their ingredients are refunded, except for the copy already in progress.</summary>
    void RemoveFromQueue(long removeCount, FlyingResourceOrigin? feedbackSource);

    /// <param name="expectedPremiumCostAmount">The price shown to the player. The current price is charged; a difference is logged.</param>
    /// <param name="optionalFeedbackSource"><inheritdoc cref="CraftingMessages.CraftingResultCollectedMessage"/></param>
    void InstantFinishAndCollectCraftingResult(long expectedPremiumCostAmount, FlyingResourceOrigin? optionalFeedbackSource);
}

sealed class CraftingService(
    CraftingModel model,
    ICraftingDataProvider crafting,
    IProductionService productionService,
    ISpellService spells,
    IResourceService resources,
    IProductionDataProvider productions,
    IDateTimeProvider dateTime,
    IMessageHubService messageHub) : ICraftingService
{
    readonly LocalLogger logger = new(LoggerGame.Game_Production);

    Production? Queue =>
        productions.GetProductionForSourceAndSlot(CraftingModel.CraftingProductionSourceId, CraftingModel.CraftingSlot);

    public void SetCurrentlyInProgressSpell(SpellDefinition? spellDefinition) => model.CurrentlyInProgressSpell = spellDefinition;

    public void StartCrafting(SpellDefinition spellDefinition, long amount)
    {
        if (model.CurrentlyInProgressSpell is { } other && other != spellDefinition)
        {
            logger.Error("A different crafting already in progress");
            return;
        }

        var one = spellDefinition.GetCraftingDuration();
        var (done, total) = crafting.GetCurrentCraftingAmount();
        var start = Queue?.StartedAt ?? dateTime.UtcNow;

        // If all copies are done, the new ones must start now, and not when the last one was finished.
        if (total > 0 && done == total)
            start = dateTime.UtcNow - (one * done);

        var duration = (Queue?.Duration ?? TimeSpan.Zero) + (one * amount);
        foreach (var cost in spellDefinition.Recipe!.Costs)
            resources.ModifyResource(cost.Definition, -cost.Amount * amount);
        model.CurrentlyInProgressSpell = spellDefinition;
        StoreQueue(start, duration);
        messageHub.Publish(new CraftingMessages.CraftingStateChangedMessage());
    }

    public void CollectCraftingResult(FlyingResourceOrigin? optionalFeedbackSource)
    {
        if (!IsInProgress(out var spell))
            return;
        var (done, total) = crafting.GetCurrentCraftingAmount();
        if (done == 0)
        {
            logger.Error("Crafting not finished yet");
            return;
        }

        var finished = spell.GetCraftingDuration() * done;
        if (done < total)
            StoreQueue(Queue!.StartedAt + finished, Queue.Duration - finished);
        else
            EmptyQueue();
        Grant(spell, done, optionalFeedbackSource);
    }

    public void RemoveFromQueue(long removeCount, FlyingResourceOrigin? feedbackSource)
    {
        if (!IsInProgress(out var spell))
            return;
        var (done, total) = crafting.GetCurrentCraftingAmount();
        long pending = total - done;
        if (pending == 0)
        {
            logger.Warning("All crafting completed");
            return;
        }

        // More copies may have been finished while the player was asked for confirmation.
        removeCount = Math.Min(removeCount, pending);
        if (removeCount == total)
            EmptyQueue();
        else
            StoreQueue(Queue!.StartedAt, Queue.Duration - (spell.GetCraftingDuration() * removeCount));

        long refunded = removeCount == pending ? pending - 1 : removeCount;
        if (refunded > 0)
        {
            foreach (var cost in spell.Recipe!.Costs)
                resources.ModifyResource(cost.Definition, cost.Amount * refunded, source: ResourceUpdateSource.CancelledProduction, origin: feedbackSource);
        }
        messageHub.Publish(new CraftingMessages.CraftingStateChangedMessage());
    }

    public void InstantFinishAndCollectCraftingResult(long expectedPremiumCostAmount, FlyingResourceOrigin? optionalFeedbackSource)
    {
        if (!IsInProgress(out var spell))
            return;
        long price = crafting.GetInstantCollectPremiumAmount();
        if (price != expectedPremiumCostAmount)
            logger.Error(string.Create(CultureInfo.InvariantCulture, $"Premium amount mismatch: {expectedPremiumCostAmount} vs {price}"));

        long total = crafting.GetCurrentCraftingAmount().Total;
        EmptyQueue();
        if (price != 0)
            resources.ModifyResource(ResourceIds.Premium, -price);
        Grant(spell, total, optionalFeedbackSource);
    }

    bool IsInProgress([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out SpellDefinition? spell)
    {
        spell = model.CurrentlyInProgressSpell;
        if (spell is null)
            logger.Error("No crafting in progress");
        return spell is not null;
    }

    void StoreQueue(DateTime start, TimeSpan duration) => productionService.UpdateProduction(
        new(CraftingModel.CraftingProductionSourceId, CraftingModel.CraftingSlot, start, duration));

    void EmptyQueue()
    {
        model.CurrentlyInProgressSpell = null;
        productionService.RemoveProduction(CraftingModel.CraftingProductionSourceId, CraftingModel.CraftingSlot);
    }

    void Grant(SpellDefinition spell, long amount, FlyingResourceOrigin? optionalFeedbackSource)
    {
        spells.ChangeAmount(spell, amount);
        messageHub.Publish(new CraftingMessages.CraftingStateChangedMessage());
        messageHub.Publish(new CraftingMessages.CraftingResultCollectedMessage(spell, amount, optionalFeedbackSource));
    }
}
