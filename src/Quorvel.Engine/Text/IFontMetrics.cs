namespace Quorvel.Engine;

/// <summary>Shapes runs of letters. The same in a window and without one, so that texts have one size everywhere.</summary>
public interface IFontMetrics
{
    /// <summary>Glyphs of a run in a font file, with kerning; advances are for size 1.</summary>
    void Shape(string fontFile, ReadOnlySpan<char> run, List<ShapedGlyph> into);
    bool HasGlyph(string fontFile, int letter);
    (float Ascent, float Descent, float LineHeight) Lines(string fontFile);
}

public readonly record struct ShapedGlyph(ushort Glyph, int Cluster, float Advance, float OffsetX, float OffsetY);
