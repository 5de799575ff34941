using System.Globalization;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Records;

namespace Quorvel.Spells;

/// <summary>The spells that go into battle. How many there are of each is kept in the inventory.</summary>
public sealed class SpellLoadoutModel
{
    public const int MaxEquippedSpells = 3;

    /// <summary>null for an empty slot.</summary>
    public SpellDefinition?[] EquippedSpells { get; } = new SpellDefinition?[MaxEquippedSpells];

    /// <summary>False, and an error in the log, for a slot that there is not.</summary>
    internal static bool IsSlot(int slotIndex)
    {
        if (slotIndex is >= 0 and < MaxEquippedSpells)
            return true;

        CoreLogger.Error(LoggerGame.Game_Error, string.Create(CultureInfo.InvariantCulture, $"Invalid spell slot index {slotIndex}"));
        return false;
    }
}

public sealed class SpellDataProvider(SpellLoadoutModel model, IInventoryDataProvider inventory) : ISpellDataProvider
{
    public int MaxSpellSlots => SpellLoadoutModel.MaxEquippedSpells;

    public bool IsSpellEquipped(SpellDefinition? spell) => Array.IndexOf(model.EquippedSpells, spell) >= 0;
    public SpellDefinition? GetEquippedSpell(int slotIndex) => SpellLoadoutModel.IsSlot(slotIndex) ? model.EquippedSpells[slotIndex] : null;
    public long GetAvailableAmount(SpellDefinition definition) => inventory.GetEntry(definition.DefinitionId).Amount;
}

public interface ISpellService
{
    /// <summary>Adds to the player's stock, or takes from it.</summary>
    void ChangeAmount(SpellDefinition spellDefinition, long amount);

    /// <summary>For the first slots; the others become empty.</summary>
    void UpdateEquippedSpells(IReadOnlyList<SpellDefinition?>? spells);

    /// <summary>A spell that is in another slot leaves that one to whatever was here.</summary>
    void EquipSpell(int slotIndex, SpellDefinition? spell);
}

public sealed class SpellService(SpellLoadoutModel model, IInventoryService inventory) : ISpellService
{
    public void ChangeAmount(SpellDefinition spellDefinition, long amount) => inventory.ModifyEntry(spellDefinition, amount);

    public void UpdateEquippedSpells(IReadOnlyList<SpellDefinition?>? spells)
    {
        for (var i = 0; i < model.EquippedSpells.Length; i++)
            model.EquippedSpells[i] = i < spells?.Count ? spells[i] : null;
    }

    public void EquipSpell(int slotIndex, SpellDefinition? spell)
    {
        var slots = model.EquippedSpells;
        if (!SpellLoadoutModel.IsSlot(slotIndex) || slots[slotIndex] == spell)
            return;

        var other = spell is null ? -1 : Array.IndexOf(slots, spell);
        if (other >= 0)
            slots[other] = slots[slotIndex];
        slots[slotIndex] = spell;
    }
}

sealed class CurrentSpellsProtoHandler(ISpellService spells, IGameDefinitionDataProvider definitions) : BaseProtoHandler<CurrentSpellsDto>
{
    protected override void Handle(CurrentSpellsDto message, bool isSocketPush) => spells.UpdateEquippedSpells(
        message.EquippedSpellsIds.ConvertAll(id => string.IsNullOrEmpty(id) ? null : definitions.Get<SpellDefinition>(id)));
}

public sealed class SpellInstaller : Installer
{
    public override void InstallBindings(Binder b)
    {
        b.Bind<SpellLoadoutModel>().OnlyFor<SpellDataProvider, SpellService>();
        b.Bind<SpellService>().ToInterfaces();
        b.Bind<SpellDataProvider>().ToInterfaces();
        b.Bind<SpellUnlockListener>().ToInterfaces();
        b.Bind<SpellsSaveSection>().ToInterfaces();
        b.Bind<CurrentSpellsProtoHandler>().ToInterfaces();
    }
}
