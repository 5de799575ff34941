using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Units;

/// <summary>Adds units to the player's collection and upgrades them.</summary>
public sealed class UnitsService(
    UnitsModel model,
    IUnitsDataProvider units,
    IResourcesDataProvider resources,
    IResourceService resourceService,
    IMessageHubService messageHub) : IUnitsService
{
    public void AddUnit(UnitDefinition definition) =>
        model.UnitsByDefinitionId.Add(definition.DefinitionId, new UnitVO(definition, definition.GetMinimumCardLevel()));

    public void AddOrUpdateUnit(UnitDefinition definition, int level)
    {
        if (units.GetUnit(definition) is { } unit)
            unit.Level = level;
        else
            model.UnitsByDefinitionId.Add(definition.DefinitionId, new UnitVO(definition, level));
    }

    public UnitVO? UpgradeUnit(UnitDefinition definition)
    {
        if (units.GetUnit(definition) is not { } unit || unit.Level >= definition.GetMaximumCardLevel())
            return units.GetUnit(definition);

        var bill = LevelUpBill.Of(definition, unit.Level, units, resources);
        if (!bill.HasGold || !bill.HasCards)
            return unit;

        unit.Level++;
        resourceService.ModifyResource(ResourceIds.Gold, -bill.RequiredGold);
        resourceService.ModifyResource(definition.UpgradeResource!.DefinitionId, -bill.RequiredCards);
        messageHub.Publish(new UnitMessages.UnitLevelChangedMessage(definition, unit.Level));
        return unit;
    }
}
