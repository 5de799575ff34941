using System.Collections;
using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Assets;

sealed class SpriteProvider(IAssetLoader assetLoader, SpriteCatalogue catalogue, ICoroutineService coroutines) : ISpriteProvider
{
    readonly Dictionary<string, SpriteSheet> loadedSpriteAtlasMap = [];
    readonly HashSet<string> warned = [];

    public IEnumerator PreloadSpriteType(string category)
    {
        var atlas = catalogue.GetAtlasForCategory(category);
        if (!assetLoader.IsAssetLoaded(atlas)) yield return assetLoader.LoadAssetReference<SpriteSheet>(atlas);
        try { loadedSpriteAtlasMap[category] = assetLoader.GetAsset<SpriteSheet>(atlas); }
        catch (NotInRuntimeCacheException e) { WarnOnce($"The icons of {category} are missing. {e.Message}"); }
    }

    public void ReleaseSpriteType(string category) => assetLoader.ReleaseAsset(catalogue.GetAtlasForCategory(category));

    public Sprite? GetSprite(string spriteName, string category)
    {
        if (FindAtlas(category) is not { } atlas)
        {
            WarnOnce($"Try to get sprite: {spriteName} from a not loaded SpriteAtlas {category}");
            return null;
        }
        var sprite = atlas.Find(spriteName);
        if (sprite == null) WarnOnce($"Failed to get to get sprite: {spriteName} from atlas {category}!");
        return sprite;
    }

    public int GetSpriteCount(string category) => FindAtlas(category)?.Sprites.Count ?? 0;

    /// <summary>Sheets are unloaded without notice, and their sprites must not be shown afterwards.</summary>
    SpriteSheet? FindAtlas(string category) => loadedSpriteAtlasMap.GetValueOrDefault(category).Alive();

    public async Task<Sprite> GetAssetSpriteAdhoc(string address)
    {
        if (!assetLoader.IsAssetLoaded(address)) await coroutines.StartCoroutine(assetLoader.LoadAsset<Sprite>(address)).AsTask();
        return assetLoader.GetAsset<Sprite>(address);
    }

    void WarnOnce(string what)
    {
        if (warned.Add(what)) CoreLogger.Warning(LoggerGame.Game_Ui, what);
    }
}
