using System.Diagnostics;

namespace Quorvel.Engine;

/// <summary>All assets in memory. Each is loaded once and shared by its users.</summary>
static class AssetStore
{
    /// <summary>The time per frame for reading assets while there is a window.</summary>
    static readonly TimeSpan budget = TimeSpan.FromMilliseconds(8);

    static readonly Dictionary<(AssetFile File, bool AsTexture), Asset> assets = [];
    static readonly List<Asset> reading = [];

    /// <summary>Adds a use, which <see cref="Give"/> removes.</summary>
    internal static Asset Take(AssetFile file, bool asTexture = false)
    {
        if (!assets.TryGetValue((file, asTexture), out var asset))
        {
            assets[(file, asTexture)] = asset = Open(file, asTexture);
            reading.Add(asset);
        }
        asset.Uses++;
        return asset;
    }

    internal static void Give(Asset asset)
    {
        if (--asset.Uses == 0) Drop(asset);
    }

    static void Drop(Asset asset)
    {
        if (asset.IsDropped) return;
        foreach (var (key, _) in assets.Where(a => a.Value == asset)) assets.Remove(key);
        reading.Remove(asset);
        asset.Drop();
    }

    static Asset Open(AssetFile file, bool asTexture) => file.Kind switch
    {
        AssetKind.Picture when asTexture => new PaintedAsset<Texture>(file, SpriteLoader.LoadTexture(file.Path)),
        AssetKind.Picture => new PaintedAsset<SpriteSheet>(file, SpriteLoader.LoadPicture(file.Path)),
        AssetKind.Figure => new PaintedAsset<SpriteSheet>(file, SpriteLoader.LoadFigure(file.Path, file.IsLarge)),
        AssetKind.Sheet => new PaintedAsset<SpriteSheet>(file, SpriteLoader.LoadSheet(file.Name, file.Pictures)),
        AssetKind.Text => new PlainAsset(file, static f => new TextAsset(f.Name, System.IO.File.ReadAllBytes(f.Path))),
        AssetKind.Sound => new PlainAsset(file, static f => new AudioClip(f.Path)),
        AssetKind.Template or AssetKind.Scene => new TreeAsset(file),
        AssetKind.Config => new ConfigFile(file),
        _ => throw new NotSupportedException($"{file}: loading assets of type {file.Kind} is not supported yet.")
    };

    internal static Asset? Find(object made) => assets.Values.FirstOrDefault(a => a.Object == made);

    /// <summary>Starts reading an asset that isn't shared, such as a scene.</summary>
    internal static T Read<T>(T asset) where T : Asset
    {
        asset.Uses++;
        reading.Add(asset);
        return asset;
    }

    /// <summary>Called once per frame. Without a window there is no time limit.</summary>
    internal static void Pump() => Advance(GameLoop.Host.Gpu == null ? TimeSpan.MaxValue : budget);

    /// <summary>Returns false if nothing could be done.</summary>
    static bool Advance(TimeSpan most)
    {
        bool any = false;
        long start = Stopwatch.GetTimestamp();
        for (bool moved = true; moved;)
        {
            moved = false;
            // Assets requested in this loop are appended, and read in the same round.
            for (int i = 0; i < reading.Count && Stopwatch.GetElapsedTime(start) < most; i++) moved |= reading[i].Step();
            any |= moved;
            reading.RemoveAll(static a => a.IsRead || a.Error != null);
        }
        return any;
    }

    /// <summary>Blocks until the asset is loaded.</summary>
    /// <exception cref="AuthoringException"/>
    internal static void Finish(Asset asset)
    {
        Exception? error;
        while (!asset.IsSettled(out error))
        {
            if (Advance(TimeSpan.MaxValue)) continue;
            if (GameLoop.Host.Gpu == null) throw new InvalidOperationException($"{asset.File} is waiting for an asset that is not being loaded.");
            SpriteLoader.Upload();
            Thread.Yield();
        }
        if (error != null) throw error;
    }

    /// <summary>Drops assets that are only used by each other: assets in a cycle never run out of uses.</summary>
    internal static void DropUnreferenced()
    {
        var wanted = new HashSet<Asset>();
        var amongThem = assets.Values.SelectMany(static a => a.Needs).CountBy(static n => n).ToDictionary();
        foreach (var asset in assets.Values)
            if (asset.Uses > amongThem.GetValueOrDefault(asset)) Want(asset);
        foreach (var asset in assets.Values.Except(wanted).ToArray())
            if (!asset.IsDropped) Drop(asset);

        void Want(Asset asset)
        {
            if (!wanted.Add(asset)) return;
            foreach (var need in asset.Needs) Want(need);
        }
    }

    [OnEngineStart]
    internal static void Reset()
    {
        assets.Clear();
        reading.Clear();
    }
}
