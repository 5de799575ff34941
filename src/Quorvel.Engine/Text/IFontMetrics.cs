namespace Quorvel.Engine;

/// <summary>Shapes runs of text. Works the same with and without a window, so that texts have the same size everywhere.</summary>
public interface IFontMetrics
{
    /// <summary>Adds the glyphs of a run, with kerning. Advances are for size 1.</summary>
    void Shape(string fontFile, ReadOnlySpan<char> run, List<ShapedGlyph> into);
    bool HasGlyph(string fontFile, int letter);

    /// <summary>The height of capitals at size 1. Lines are centred by it.</summary>
    float CapHeight(string fontFile);
}

/// <param name="Cluster">The index of the glyph's first character in the run.</param>
public readonly record struct ShapedGlyph(ushort Glyph, int Cluster, float Advance, float OffsetX, float OffsetY);
