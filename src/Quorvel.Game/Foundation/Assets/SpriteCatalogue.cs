using Quorvel.Engine;

namespace Quorvel.Assets;

/// <summary>The icons of a category lie in the sheet of its name.</summary>
sealed class SpriteCatalogue
{
    readonly Dictionary<string, AssetRef<SpriteSheet>> atlases =
        Enum.GetNames<SpriteCategories>().ToDictionary(static c => c, static c => new AssetRef<SpriteSheet>("sheets/" + c));

    public AssetRef<SpriteSheet> GetAtlasForCategory(string category) =>
        atlases.GetValueOrDefault(category) ?? throw new ArgumentException("No atlas found for category " + category, nameof(category));
}
