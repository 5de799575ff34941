using Quorvel.Core;

namespace Quorvel.Data;

/// <summary>The first card of a unit is consumed to unlock it.</summary>
public sealed class UnitCardResourceTraitHandler(IUnitsDataProvider unitsDataProvider, IUnitsService unitsService, IMessageHubService messageHub)
    : BaseTraitHandler<UnitCardResourceTrait, EmptyTraitData>
{
    public override ITraitData InitializeData() => new EmptyTraitData();

    protected override long? AmountChange(UnitCardResourceTrait trait, EmptyTraitData? traitData, ResourceVO entry, long amount)
    {
        if (amount < 1 || unitsDataProvider.HasUnit(trait.UnitDefinition))
            return null;

        unitsService.AddUnit(trait.UnitDefinition);
        messageHub.Publish(new UnitMessages.UnitUnlockedMessage(trait.UnitDefinition));
        return amount - 1;
    }
}
