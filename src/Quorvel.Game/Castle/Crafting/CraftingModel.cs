using Quorvel.Data;

namespace Quorvel.Crafting;

/// <summary>The pot: one kind of spell at a time, any number of copies after one another.</summary>
public sealed class CraftingModel
{
    public const string CraftingProductionSourceId = "room_crafting";
    public const int CraftingSlot = 0;

    public SpellDefinition? CurrentlyInProgressSpell { get; set; }
}
