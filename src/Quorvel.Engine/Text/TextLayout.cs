using System.Numerics;
using System.Runtime.InteropServices;

namespace Quorvel.Engine;

public enum TextAlign { Left, Center, Right }
public enum TextVerticalAlign { Top, Middle, Bottom }
public enum TextOverflow { Show, Cut, Ellipsis }

/// <summary>A line only breaks at a HeldSpace if it would otherwise have to break inside a word.</summary>
enum PieceKind : byte { Letter, Space, HeldSpace, LineEnd, Picture }

/// <summary>A letter or picture of a text, with its position.</summary>
struct Piece
{
    public PieceKind Kind;
    public ushort Glyph;

    /// <summary>The font of the family that contains the letter.</summary>
    public string? Font;

    /// <summary>The index of its first character, not counting tags, and of its run.</summary>
    public int Character, Run;

    /// <summary>For size 1.</summary>
    public float Advance, OffsetX, OffsetY;

    public float Size;

    /// <summary>The pen's position: the left end, on the baseline.</summary>
    public Vector2 At;
    public bool IsHidden;

    /// <summary>Whether an ellipsis is shown here in place of what didn't fit.</summary>
    public bool IsDots;
}

/// <param name="Dots">The index of the piece that is replaced by an ellipsis, or -1.</param>
record struct TextLine(int First, int End, float Width, float Size, float Baseline, int Dots);

/// <summary>Shapes a text once and breaks it into lines each time its rectangle or size changes, which is only arithmetic.</summary>
sealed class TextLayout
{
    /// <summary>The height of a picture, relative to the text's size.</summary>
    const float PictureHeight = 1.15f;

    /// <summary>The tolerance for rounding errors in sums of widths.</summary>
    const float Slack = 0.01f;

    /// <summary>The last line of a paragraph looks lost if it is shorter than this fraction of the longest line.</summary>
    const float Alone = 0.4f;

    static readonly HashSet<int> missing = [];
    static readonly List<ShapedGlyph> shaped = [];

    readonly RichText rich = new();
    readonly List<Piece> pieces = [];
    readonly List<TextLine> lines = new(1);
    TextStyle style = new("");
    float height;
    bool isWhole = true;

    /// <summary>Whether a line had to break at a HeldSpace.</summary>
    bool isParted;

    internal ReadOnlySpan<Piece> Pieces => CollectionsMarshal.AsSpan(pieces);
    internal Looks LooksOf(in Piece p) => rich.Runs[p.Run].Looks;
    internal ReadOnlySpan<char> Letters => rich.Letters;
    internal int CharacterCount { get; private set; }

    /// <summary>The size in use: the given one, or the largest that fits.</summary>
    internal float Size { get; private set; }

    /// <summary>The width of the longest line, and the height of all lines.</summary>
    internal Vector2 Extent { get; private set; }

    internal void Read(ReadOnlySpan<char> text, TextStyle style, bool withTags)
    {
        this.style = style;
        rich.Read(text, style, withTags);
        pieces.Clear();
        CharacterCount = 0;
        int from = 0;
        for (int run = 0; run < rich.Runs.Length; run++)
        {
            int end = rich.Runs[run].End;
            while (from < end) from = AddStretch(run, from, end);
        }
    }

    /// <summary>Adds the pieces up to the next line end, picture or change of font, and returns the index after them.</summary>
    int AddStretch(int run, int from, int end)
    {
        var letters = rich.Letters;
        var looks = rich.Runs[run].Looks;
        if (letters[from] is '\n' or RichText.PictureMark)
        {
            var kind = letters[from] == '\n' ? PieceKind.LineEnd : PieceKind.Picture;
            float wide = looks.Picture is { } s && kind == PieceKind.Picture ? s.Size.X / s.Size.Y * PictureHeight : 0;
            pieces.Add(new() { Kind = kind, Character = CharacterCount++, Run = run, Advance = wide });
            return from + 1;
        }
        var fonts = ProjectSettings.Current.Fonts.GetValueOrDefault(looks.Style.Font) ?? [];
        if (fonts.Length == 0)
        {
            // Nothing can be shown, but the character still counts.
            if (!char.IsLowSurrogate(letters[from])) CharacterCount++;
            return from + 1;
        }

        string font = FontFor(letters[from..], fonts, out int length);
        int to = from + length;
        while (to < end && letters[to] is not ('\n' or RichText.PictureMark))
        {
            // Whitespace stays in the font of the word before it, if that font has it.
            if (FontFor(letters[to..], fonts, out length) != font && !(char.IsWhiteSpace(letters[to]) && GameLoop.Host.Fonts.HasGlyph(font, letters[to]))) break;
            to += length;
        }
        Shape(font, run, from, to, looks.Style);
        return to;
    }

    static string FontFor(ReadOnlySpan<char> text, string[] fonts, out int length)
    {
        System.Text.Rune.DecodeFromUtf16(text, out var letter, out length);
        foreach (var f in fonts)
            if (GameLoop.Host.Fonts.HasGlyph(f, letter.Value)) return f;
        if (!System.Text.Rune.IsControl(letter) && missing.Add(letter.Value)) Diagnostics.Warning($"No glyph in {string.Join(", ", fonts)} for '{letter}' (U+{letter.Value:X4}).");
        return fonts[0];
    }

    void Shape(string font, int run, int from, int to, TextStyle look)
    {
        var text = rich.Letters[from..to];
        shaped.Clear();
        GameLoop.Host.Fonts.Shape(font, text, shaped);
        int at = 0;
        foreach (var g in shaped)
        {
            // A glyph may stand for several characters: this counts those of the glyphs before it.
            for (; at < g.Cluster; at++)
                if (!char.IsLowSurrogate(text[at])) CharacterCount++;
            bool isBlank = char.IsWhiteSpace(text[at]);
            pieces.Add(new()
            {
                Kind = !isBlank || text[at] == '\u00A0' ? PieceKind.Letter : HoldsOn(rich.Letters, from + at) ? PieceKind.HeldSpace : PieceKind.Space,
                Glyph = g.Glyph, Font = font, Character = CharacterCount, Run = run,
                // The outlines of two words extend into the space between them.
                Advance = g.Advance + look.Spacing + (isBlank ? look.Outline : 0), OffsetX = g.OffsetX, OffsetY = g.OffsetY
            });
        }
        for (; at < text.Length; at++)
            if (!char.IsLowSurrogate(text[at])) CharacterCount++;
    }

    /// <summary>Whether a space should stay with the next word: after a number, or before a punctuation mark ("5 s", "12 %", "Merci !").</summary>
    static bool HoldsOn(ReadOnlySpan<char> text, int blank) =>
        blank > 0 && char.IsDigit(text[blank - 1]) || text[(blank + 1)..] is ['!' or '?' or ':' or ';' or '%' or '»', ..];

    /// <summary>The size that the text would have within this width.</summary>
    internal Vector2 Measure(float size, float width, bool wrap, float lineSpacing)
    {
        height = style.LineHeight * lineSpacing;
        Break(size, width, wrap);
        return Extent;
    }

    /// <summary>Breaks the text into lines and positions all pieces.</summary>
    /// <param name="sizes">The smallest and largest size to try, in whole steps. If they are equal, the size is fixed.</param>
    internal void Arrange(
        in RectF box, (float Smallest, float Largest) sizes, bool wrap, TextOverflow overflow, float lineSpacing, TextAlign align, TextVerticalAlign verticalAlign)
    {
        height = style.LineHeight * lineSpacing;
        float low = sizes.Smallest, high = sizes.Largest;
        while (high - low >= 1)
        {
            float middle = MathF.Ceiling((low + high) / 2);
            if (Break(middle, box.Width, wrap) && Extent.X <= box.Width + Slack && Extent.Y <= box.Height + Slack) low = middle;
            else high = middle - 1;
        }
        isWhole = Break(low, box.Width, wrap);
        // Text that doesn't fit isn't balanced, so that as much of it as possible is visible.
        if (wrap && isWhole && lines.Count > 1 && (overflow == TextOverflow.Show || Extent.Y <= box.Height + Slack)) Balance(box.Width);
        if (overflow != TextOverflow.Show) Shorten(box, overflow);
        Place(box, align, verticalAlign);
    }

    /// <summary>Why the last arrangement visibly doesn't fit, or null if it does.</summary>
    internal string? FindMisfit(in RectF box)
    {
        // The leading above and below the letters may lie outside the box.
        float leading = Size * height / 2;
        return !isWhole ? "torn" : Extent.X > box.Width + 1 ? "too wide" : Extent.Y > box.Height + leading ? "too high" : null;
    }

    /// <summary>Narrows the lines until no paragraph ends with a single word below a full line.</summary>
    void Balance(float width)
    {
        int count = lines.Count;
        while (EndsAlone() && width > Size)
        {
            if (Break(Size, width - Size / 2, wrap: true) && !isParted && lines.Count == count) width -= Size / 2;
            else
            {
                Break(Size, width, wrap: true);
                return;
            }
        }
    }

    /// <summary>Whether the last line of a paragraph of several lines is too short.</summary>
    bool EndsAlone()
    {
        for (int l = 1; l < lines.Count; l++)
            if (lines[l].Width < Extent.X * Alone && !EndsParagraph(l - 1) && (l == lines.Count - 1 || EndsParagraph(l))) return true;
        return false;

        bool EndsParagraph(int line) => pieces[lines[line].End - 1].Kind == PieceKind.LineEnd;
    }

    /// <summary>Breaks the text into lines. Returns false if it had to break inside a word.</summary>
    bool Break(float size, float width, bool wrap)
    {
        Size = size;
        lines.Clear();
        Extent = default;
        var all = CollectionsMarshal.AsSpan(pieces);
        int first = 0, gap = 0, heldGap = 0;
        float x = 0;
        bool whole = true;
        isParted = false;
        for (int i = 0; i < all.Length; i++)
        {
            ref var p = ref all[i];
            float own = LooksOf(p).Size;
            p.Size = own < 0 ? -own : own * size;
            p.IsHidden = p.IsDots = false;
            if (p.Kind == PieceKind.LineEnd)
            {
                AddLine(first, i + 1);
                (first, x) = (i + 1, 0);
                continue;
            }
            x += p.Advance * p.Size + Gap(i);
            if (wrap && !IsBlank(p) && x > width + Slack && i > first)
            {
                int next = gap;
                if (gap <= first)
                {
                    isParted |= heldGap > first;
                    whole &= heldGap > first;
                    next = heldGap > first ? heldGap : i;
                }
                AddLine(first, next);
                (first, x) = (next, 0);
                for (int k = next; k <= i; k++) x += all[k].Advance * all[k].Size + Gap(k);
            }
            if (p.Kind == PieceKind.Space) gap = i + 1;
            else if (p.Kind == PieceKind.HeldSpace) heldGap = i + 1;
        }
        if (first < all.Length || all.Length > 0 && all[^1].Kind == PieceKind.LineEnd) AddLine(first, all.Length);
        return whole;
    }

    static bool IsBlank(in Piece p) => p.Kind is PieceKind.Space or PieceKind.HeldSpace or PieceKind.LineEnd;

    /// <summary>The space that a tag requests before a piece.</summary>
    float Gap(int i) => i > 0 && pieces[i - 1].Run == pieces[i].Run ? 0 : LooksOf(pieces[i]).Gap * pieces[i].Size;

    void AddLine(int first, int end)
    {
        int last = end;
        while (last > first && IsBlank(pieces[last - 1])) last--;
        float width = 0, size = 0;
        for (int i = first; i < last; i++)
        {
            width += pieces[i].Advance * pieces[i].Size + Gap(i);
            size = MathF.Max(size, pieces[i].Size);
        }
        if (size == 0) size = Size;
        lines.Add(new(first, end, width, size, 0, -1));
        Extent = new(MathF.Max(Extent.X, width), Extent.Y + size * height);
    }

    /// <summary>Hides what doesn't fit: whole lines at the bottom, pieces at the right.</summary>
    void Shorten(in RectF box, TextOverflow overflow)
    {
        var all = CollectionsMarshal.AsSpan(pieces);
        float room = box.Height + Slack;
        int shown = 0;
        while (shown < lines.Count && (shown == 0 || room >= lines[shown].Size * height)) room -= lines[shown++].Size * height;
        bool isMissing = shown < lines.Count;
        for (int i = isMissing ? lines[shown].First : all.Length; i < all.Length; i++) all[i].IsHidden = true;
        lines.RemoveRange(shown, lines.Count - shown);

        for (int l = 0; l < lines.Count; l++)
        {
            ref var line = ref CollectionsMarshal.AsSpan(lines)[l];
            bool goesOn = isMissing && l == lines.Count - 1;
            if (!goesOn && line.Width <= box.Width + Slack) continue;
            float dots = overflow == TextOverflow.Ellipsis ? Dots.Advance * line.Size : 0;
            int end = line.End;
            // The width doesn't include the spaces at the end of the line.
            while (end > line.First && IsBlank(all[end - 1])) all[--end].IsHidden = true;
            while (end > line.First && (IsBlank(all[end - 1]) || line.Width + dots > box.Width + Slack))
            {
                ref var p = ref all[--end];
                p.IsHidden = true;
                line.Width -= p.Advance * p.Size + Gap(end);
            }
            if (dots == 0 || end == all.Length) continue;
            line.Dots = end;
            line.Width += dots;
            (all[end].IsHidden, all[end].IsDots) = (false, true);
        }
    }

    internal float CapHeight => ProjectSettings.Current.Fonts.GetValueOrDefault(style.Font) is [var first, ..] ? GameLoop.Host.Fonts.CapHeight(first) : 0.7f;

    /// <summary>The pen's x-coordinate before a character, or after the last one if there are fewer.</summary>
    internal float PenBefore(int character)
    {
        float end = 0;
        foreach (var p in pieces)
        {
            if (p.Character >= character) return p.At.X;
            end = p.At.X + p.Advance * p.Size;
        }
        return end;
    }

    /// <summary>The ellipsis, in the font that contains it.</summary>
    internal (string Font, ushort Glyph, float Advance) Dots
    {
        get
        {
            if (ProjectSettings.Current.Fonts.GetValueOrDefault(style.Font) is not { Length: > 0 } fonts) return default;
            string font = FontFor("…", fonts, out _);
            shaped.Clear();
            GameLoop.Host.Fonts.Shape(font, "…", shaped);
            return (font, shaped[0].Glyph, shaped[0].Advance);
        }
    }

    void Place(in RectF box, TextAlign align, TextVerticalAlign verticalAlign)
    {
        var all = CollectionsMarshal.AsSpan(pieces);
        float total = 0;
        foreach (var l in lines) total += l.Size * height;
        float top = verticalAlign switch
        {
            TextVerticalAlign.Top => box.YMax,
            TextVerticalAlign.Bottom => box.Y + total,
            _ => box.Center.Y + total / 2
        };
        float cap = CapHeight;
        foreach (ref var line in CollectionsMarshal.AsSpan(lines))
        {
            float x = align switch
            {
                TextAlign.Left => box.X,
                TextAlign.Right => box.XMax - line.Width,
                _ => box.Center.X - line.Width / 2
            };
            // Lines are centred by their capitals: including descenders would shift the text upwards.
            line.Baseline = top - line.Size * (height + cap) / 2;
            top -= line.Size * height;
            for (int i = line.First; i < line.End && i != line.Dots; i++)
            {
                x += Gap(i);
                all[i].At = new(x, line.Baseline);
                x += all[i].Advance * all[i].Size;
            }
            if (line.Dots >= 0) all[line.Dots].At = new(x, line.Baseline);
        }
    }
}
