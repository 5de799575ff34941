using Quorvel.Data;
using Quorvel.Records;

namespace Quorvel.Units;

/// <summary>Units missing from the record stay unchanged.</summary>
sealed class CurrentUnitsProtoHandler(IGameDefinitionDataProvider definitions, IUnitsService units) : BaseProtoHandler<CurrentUnitsDto>
{
    protected override void Handle(CurrentUnitsDto message, bool isSocketPush)
    {
        foreach (var unit in message.Units)
            units.AddOrUpdateUnit(definitions.Get<UnitDefinition>(unit.DefinitionId!), unit.Level);
    }
}

sealed class UnitProtoHandler(IGameDefinitionDataProvider definitions, IUnitsService units) : BaseProtoHandler<UnitDto>
{
    protected override void Handle(UnitDto message, bool isSocketPush) =>
        units.AddOrUpdateUnit(definitions.Get<UnitDefinition>(message.DefinitionId!), message.Level);
}
