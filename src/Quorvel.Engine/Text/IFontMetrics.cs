namespace Quorvel.Engine;

/// <summary>Shapes runs of letters. The same in a window and without one, so that texts have one size everywhere.</summary>
public interface IFontMetrics
{
    /// <summary>Glyphs of a run in a font file, with kerning; advances are for size 1.</summary>
    void Shape(string fontFile, ReadOnlySpan<char> run, List<ShapedGlyph> into);
    bool HasGlyph(string fontFile, int letter);

    /// <summary>Height of a capital for size 1: lines are centred by it.</summary>
    float CapHeight(string fontFile);
}

/// <param name="Cluster">Where in the run its first letter stands.</param>
public readonly record struct ShapedGlyph(ushort Glyph, int Cluster, float Advance, float OffsetX, float OffsetY);
