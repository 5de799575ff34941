using System.Numerics;

namespace Quorvel.Engine;

/// <summary>A movable part of a figure.</summary>
/// <param name="Parent">The part that carries it; null: none.</param>
/// <param name="Position">Where its pivot lies in the drawing, in world units from the figure's origin.</param>
public sealed record FigurePart(Sprite Sprite, string? Parent, Vector2 Position);

/// <summary>Sprites that come and go together: a folder of pictures, the parts of a figure, or a single picture.</summary>
public sealed class SpriteSheet : EngineObject
{
    readonly List<(AtlasPages Pages, AtlasPlace Place)> places;
    readonly Dictionary<string, Sprite> byName = [];

    /// <summary>In the order of the files, or of the drawing.</summary>
    public IReadOnlyList<Sprite> Sprites { get; internal init; } = [];

    /// <summary>Only for a figure, in drawing order.</summary>
    public IReadOnlyList<FigurePart> Parts { get; internal init; } = [];

    /// <param name="places">Room on the pages that goes back with the sheet.</param>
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
