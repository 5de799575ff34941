using System.Numerics;

namespace Quorvel.Engine;

/// <summary>A movable part of a figure.</summary>
/// <param name="Parent">The part that it is attached to; null: none.</param>
/// <param name="Position">The position of its pivot, in world units from the figure's origin.</param>
public sealed record FigurePart(Sprite Sprite, string? Parent, Vector2 Position);

/// <summary>Sprites that are loaded and released together: a folder of pictures, the parts of a figure, or a single picture.</summary>
public sealed class SpriteSheet : EngineObject
{
    readonly List<(AtlasPages Pages, AtlasPlace Place)> places;
    readonly Dictionary<string, Sprite> byName = [];

    /// <summary>In the order of the files, or of the drawing.</summary>
    public IReadOnlyList<Sprite> Sprites { get; internal init; } = [];

    /// <summary>Only for a figure, in drawing order.</summary>
    public IReadOnlyList<FigurePart> Parts { get; internal init; } = [];

    /// <param name="places">The atlas space that is freed with the sheet.</param>
    internal SpriteSheet(List<(AtlasPages, AtlasPlace)> places) => this.places = places;

    public Sprite? Find(string name)
    {
        if (byName.Count == 0)
            foreach (var s in Sprites) byName.TryAdd(s.Name, s);
        return byName.GetValueOrDefault(name);
    }

    internal override void OnDestruction()
    {
        foreach (var (pages, place) in places) pages.Remove(place);
        places.Clear();
    }
}
