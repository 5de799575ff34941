using Quorvel.Engine;

namespace Quorvel.Assets;

/// <summary>Maps each category to the sheet of the same name.</summary>
sealed class SpriteCatalogue
{
    readonly Dictionary<string, AssetRef<SpriteSheet>> atlases =
        Enum.GetNames<SpriteCategories>().ToDictionary(static c => c, static c => new AssetRef<SpriteSheet>("sheets/" + c));

    public AssetRef<SpriteSheet> GetAtlasForCategory(string category) =>
        atlases.GetValueOrDefault(category) ?? throw new ArgumentException("No atlas found for category " + category, nameof(category));
}
