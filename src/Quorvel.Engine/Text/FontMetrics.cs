using HarfBuzzSharp;
using Buffer = HarfBuzzSharp.Buffer;

namespace Quorvel.Engine;

/// <summary>Shapes text with the fonts in assets/fonts. Kerning is stored in tables that only a proper shaper reads.</summary>
public sealed class FontMetrics : IFontMetrics
{
    const float UnitsPerSize = 1000;

    readonly Dictionary<string, Font> fonts = [];
    readonly Buffer buffer = new();

    internal static string PathOf(string fontFile) => Path.Combine(GameLoop.Options.Assets, "fonts", fontFile);

    Font Open(string fontFile)
    {
        if (fonts.TryGetValue(fontFile, out var font)) return font;
        using var blob = Blob.FromFile(PathOf(fontFile));
        if (blob.Length == 0) throw new FileNotFoundException($"There is no font '{fontFile}'.", PathOf(fontFile));
        font = new(new Face(blob, 0));
        font.SetScale((int)UnitsPerSize, (int)UnitsPerSize);
        font.SetFunctionsOpenType();
        return fonts[fontFile] = font;
    }

    public void Shape(string fontFile, ReadOnlySpan<char> run, List<ShapedGlyph> into)
    {
        buffer.ClearContents();
        buffer.AddUtf16(run);
        // The fonts have no Hebrew or Arabic letters. A run that starts with one would otherwise be reversed, including its Latin letters and digits.
        buffer.Direction = Direction.LeftToRight;
        buffer.GuessSegmentProperties();
        Open(fontFile).Shape(buffer);
        var glyphs = buffer.GetGlyphInfoSpan();
        var places = buffer.GetGlyphPositionSpan();
        for (int i = 0; i < glyphs.Length; i++)
            into.Add(new(
                (ushort)glyphs[i].Codepoint, (int)glyphs[i].Cluster,
                places[i].XAdvance / UnitsPerSize, places[i].XOffset / UnitsPerSize, places[i].YOffset / UnitsPerSize));
    }

    public bool HasGlyph(string fontFile, int letter) => Open(fontFile).TryGetNominalGlyph(letter, out uint glyph) && glyph != 0;

    public float CapHeight(string fontFile)
    {
        var font = Open(fontFile);
        if (font.OpenTypeMetrics.TryGetPosition(OpenTypeMetricsTag.CapHeight, out int height) && height > 0) return height / UnitsPerSize;
        return font.TryGetNominalGlyph('H', out uint h) && font.TryGetGlyphExtents(h, out var e) ? e.YBearing / UnitsPerSize : 0.7f;
    }
}
