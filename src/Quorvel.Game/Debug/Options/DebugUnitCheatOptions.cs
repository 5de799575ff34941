using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Ui;
using Quorvel.Units;

namespace Quorvel.Debug;

[DebugCategory(UnitUnlocks)]
public sealed class DebugUnitCheatOptions : DebugCustomOptions<DebugUnitCheatOptions>
{
    const string UnitUnlocks = "Unlock / Upgrade Units", UnitReveals = "Unit Reveals";

    /// <param name="Reveal">The position of the entry that shows the unit's reveal; 0 if there is none.</param>
    static readonly (string Id, string Name, int Reveal)[] units =
    [
        ("unit_alchemist", "Alchemist", 30), ("unit_archer", "Archer", 31), ("unit_banner", "Banner", 32), ("unit_bombardier", "Bombardier", 33),
        ("unit_catapult", "Catapult", 34), ("unit_chemist", "Chemist", 40), ("unit_coldMage", "ColdMage", 35), ("unit_crystalmancer", "Crystalmancer", 0),
        ("unit_engineer", "Engineer", 37), ("unit_fireMage", "FireMage", 38), ("unit_frost", "Frost", 39), ("unit_hunter", "Hunter", 41),
        ("unit_trickster", "Trickster", 43), ("unit_lightningMage", "LightningMage", 42), ("unit_poisoner", "Poisoner", 44), ("unit_portalMage", "PortalMage", 0),
        ("unit_priestess", "Priestess", 45), ("unit_sentry", "Sentry", 46), ("unit_sharpShooter", "SharpShooter", 47),
        ("unit_stickySituation", "Sticky Situation", 36), ("unit_vampire", "Vampire", 0),
    ];

    protected internal override IEnumerable<DebugEntry> Series =>
    [
        .. units.Select((unit, i) => new DebugCustomEntryDefinition(unit.Name, UnitUnlocks, i + 1, () => UnlockOrUpgradeUnit(unit.Id))),
        .. units.Where(unit => unit.Reveal > 0)
            .Select(unit => new DebugCustomEntryDefinition("Show " + unit.Name.Replace(" ", ""), UnitReveals, unit.Reveal, () => ShowUnitRevealPopup(unit.Id))),
    ];

    /// <summary>Gives the player one card of each missing hero, which unlocks it as in the game.</summary>
    [DebugEntry("Get All Units", 0)]
    public void AddAllUnits()
    {
        var owned = Get<IUnitsDataProvider>().GetUnitsInInventory().Select(unit => unit.Definition).ToHashSet();
        foreach (var unit in Get<IGameDefinitionDataProvider>().GetAll<UnitDefinition>().Where(unit => !owned.Contains(unit)).ToList())
            GainResource(unit.UpgradeResource!.DefinitionId, 1);
    }

    [DebugEntry("Close unit reveal", 29, Category = UnitReveals)]
    public void CloseUnitRevealPopup() => Get<IUiService>().CloseUi(UiViews.Catalogue.UnitRevealPopup);

    static void UnlockOrUpgradeUnit(string id)
    {
        var definition = Get<IGameDefinitionDataProvider>().Get<UnitDefinition>(id);
        if (Get<IUnitsDataProvider>().HasUnit(id))
        {
            Get<IUnitsService>().UpgradeUnit(definition);
            return;
        }
        Get<IUnitsService>().AddUnit(definition);
        Publish(new UnitMessages.UnitUnlockedMessage(definition));
    }

    static void ShowUnitRevealPopup(string id) => Get<IUiService>().OpenUi(
        UiViews.Catalogue.UnitRevealPopup, new UnitRevealUiData(Get<IGameDefinitionDataProvider>().Get<UnitDefinition>(id)));
}
