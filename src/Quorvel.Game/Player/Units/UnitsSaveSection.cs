using Quorvel.Data;
using Quorvel.Offline;

namespace Quorvel.Units;

sealed class UnitsSaveSection(IUnitsDataProvider units, IUnitsService unitsService, IGameDefinitionDataProvider definitions)
    : IOfflineSaveSection
{
    public RestoreOrder Order => RestoreOrder.Units;

    public void Gather(OfflineSavegame savegame) => savegame.units =
        [.. units.GetUnitsInInventory().Select(unit => new OfflineSavegame.Unit { id = unit.Definition.DefinitionId, level = unit.Level })];

    /// <summary>Clamps levels that the game design doesn't have (any more): an invalid level would make every battle fail.</summary>
    public void Restore(OfflineSavegame savegame, SaveRestoration restoration) => restoration.Each(savegame.units, saved =>
    {
        if (restoration.Find<UnitDefinition>(definitions, saved.id) is not { } unit)
            return;
        var level = Math.Clamp(saved.level, unit.GetMinimumCardLevel(), unit.GetMaximumCardLevel());
        if (level != saved.level)
            restoration.ReportLoss($"{unit} has no level {saved.level}");
        unitsService.AddOrUpdateUnit(unit, level);
    });
}
