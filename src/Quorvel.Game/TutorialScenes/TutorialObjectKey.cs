using System.Text.RegularExpressions;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

/// <summary>
/// The name by which tutorials refer to an object on a screen: Screen.Thing, counting from 1 except for board slots, and with ids unchanged. A scene
/// with an unknown name fails to load.
/// </summary>
public readonly partial record struct TutorialObjectKey(string Name)
{
    const string Names =
        @"Battle\.(Card[1-5]|Surrender|Speed|WaveClock|BuyBuff)|" +
        @"Duel\.(Spawn|Bell|Level[1-5]?)|" +
        @"UnitSlot(\d\.)?[0-4]x[0-2]|" +
        @"SlotOffer(\d\.)?[0-4]x[0-2]|" +
        @"Hero\.(First|Second|Place)|" +
        @"Menu\.(Battle|Training|CastleTab)|" +
        @"Map\.Fight([1-9]|1[0-6])|" +
        @"Preview\.Play|" +
        @"PvPUnlock\.Continue|" +
        @"ArenaLadder\.(Back|Claim)|" +
        @"Training\.(unit_\w+|Upgrade)|" +
        @"UnitInfo\.Upgrade|" +
        @"Castle\.Screen|" +
        @"Garrison\.Collect|" +
        @"Crafting\.spell_\w+|" +
        @"CraftingRecipe\.Craft|" +
        @"Spells\.(spell_\w+|Owned|Select|Slot[1-3])|" +
        @"SpellSwap\.Ok|" +
        @"Name\.Confirm|" +
        @"Restore\.Rebuild|" +
        @"Intro\.(Place|Ice|Chili|Skip|Boss)|" +
        @"unit_\d+|" +
        @"\d+";

    [GeneratedRegex($"^({Names})$")]
    private static partial Regex Known();

    public static TutorialObjectKey Parse(string name) =>
        Known().IsMatch(name) ? new(name) : throw new FormatException($"There is no object called '{name}'.");

    public static implicit operator string(TutorialObjectKey key) => key.Name ?? "";
    public override string ToString() => this;
}
