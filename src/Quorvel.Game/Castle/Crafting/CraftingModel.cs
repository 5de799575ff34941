using Quorvel.Data;

namespace Quorvel.Crafting;

/// <summary>The crafting queue. It holds any number of copies of one spell.</summary>
public sealed class CraftingModel
{
    public const string CraftingProductionSourceId = "room_crafting";
    public const int CraftingSlot = 0;

    public SpellDefinition? CurrentlyInProgressSpell { get; set; }
}
