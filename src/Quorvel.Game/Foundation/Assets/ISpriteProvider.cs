using System.Collections;
using Quorvel.Engine;

namespace Quorvel.Assets;

/// <summary>The icon categories. Each has a sheet named like the member.</summary>
public enum SpriteCategories
{
    Resources = 0,
    Inventory = 1,
    Arena = 2,
    Social = 3,
    Features = 4,
    Battle = 5,
    Heroes = 6,
    Monsters = 7,
    Units = 8,
    LootContainer = 9,
    Shared = 10,
    PowerUps = 11,
    UnitStats = 12,
    Spells = 13,
    UnitBackgrounds = 14,
    PlayerIcons = 15,
    Alliances = 16,

    /// <summary>Full-length heroes, for the menu's cards.</summary>
    UnitCards = 17,
}

/// <summary>Icons by name. A category is available between its preload and its release.</summary>
public interface ISpriteProvider
{
    IEnumerator PreloadSpriteType(string category);
    void ReleaseSpriteType(string category);

    /// <summary>null, with a warning, if there is no such icon.</summary>
    Sprite? GetSprite(string spriteName, string category);

    /// <summary>0 while the category is not loaded.</summary>
    int GetSpriteCount(string category);

    /// <summary>Loads a single image on first use.</summary>
    Task<Sprite> GetAssetSpriteAdhoc(string address);
}
