using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.StatusIndicators;

namespace Quorvel.Units;

/// <summary>Updates the badges for upgradeable heroes and for new heroes that the player has not looked at yet.</summary>
sealed class UnitCardStatusIndicatorListener(
    IUnitsDataProvider units, IResourcesDataProvider resources, IMessageHubService messageHub, IStatusIndicatorDataProvider statusIndicators,
    IStatusIndicatorService statusIndicatorService)
    : IInitializable, IDisposable
{
    public void Initialize()
    {
        messageHub.Subscribe<ResourceMessages.ResourceUpdatedMessage>(OnResourceUpdated, this);
        messageHub.Subscribe<UnitMessages.UnitLevelChangedMessage>(message => UpdateIndicator(message.UnitDefinition), this);
        messageHub.Subscribe<UnitMessages.UnitUnlockedMessage>(OnUnitUnlocked, this);
        messageHub.Subscribe<UnitMessages.UnitSeenMessage>(OnUnitSeen, this);
        messageHub.Subscribe<GameStateMessages.MainGameStateEnteredMessage>(_ => units.GetUnitsInInventory().ForEach(unit => UpdateIndicator(unit.Definition)), this);
    }

    public void Dispose() => messageHub.UnsubscribeAll(this);

    void OnResourceUpdated(ResourceMessages.ResourceUpdatedMessage message)
    {
        if (message.Resource.Definition.GetTrait<UnitCardResourceTrait>() is { } card)
            UpdateIndicator(card.UnitDefinition, message.Resource.Amount);
    }

    void OnUnitUnlocked(UnitMessages.UnitUnlockedMessage message)
    {
        var known = statusIndicators.GetIndicator(IndicatorContext.NewUnits)?.Parameters ?? [];
        statusIndicatorService.ReplaceIndicator(new StatusIndicatorVO(
            IndicatorContext.NewUnits, StatusIndicatorVO.UnspecifiedId, known.Count + 1, default, [.. known, message.UnitDefinition.DefinitionId]));
    }

    void OnUnitSeen(UnitMessages.UnitSeenMessage message) =>
        statusIndicatorService.MarkAsSeen(IndicatorContext.NewUnits, [message.UnitDefinition.DefinitionId]);

    void UpdateIndicator(UnitDefinition unit) => UpdateIndicator(unit, resources.GetResourceAmount(unit.UpgradeResource!.DefinitionId));

    void UpdateIndicator(UnitDefinition unit, long cards)
    {
        var level = units.GetUnit(unit)?.Level ?? 0;
        var canGrow = level < unit.GetMaximumCardLevel() && cards >= units.GetRequiredCardsAmountForNextLevel(unit.Rarity, level);
        messageHub.Publish(new StatusIndicatorMessages.UpdateStatusIndicatorMessage(
            IndicatorContext.Units, Updates: canGrow ? 1 : 0, unit.DefinitionId));
    }
}
