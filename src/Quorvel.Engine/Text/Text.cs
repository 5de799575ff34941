using System.Globalization;
using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;

namespace Quorvel.Engine;

/// <summary>The colours at the corners of every glyph.</summary>
[AuthoredType]
public record struct CornerColors(
    [property: Authored] Color UpperLeft, [property: Authored] Color UpperRight, [property: Authored] Color LowerLeft, [property: Authored] Color LowerRight);

/// <summary>
/// Text on a canvas or, without a canvas above it, in the world. In the world 100 units of text are one world unit, as with
/// sprites; on a <see cref="RectTransform"/>, the text uses the rectangle's units.
/// </summary>
public class Text : Graphic, ILayoutElement, IDrawEntry
{
    const float WorldScale = 0.01f;

    /// <summary>In the world, where cameras zoom and objects scale constantly, glyphs are only rasterised again when their scale changes by this factor.</summary>
    const float Coarse = 1.4f;
    const float Slant = 0.2f, LineBelow = 0.14f, LineThickness = 0.07f;

    static readonly Dictionary<string, CompositeFormat> formats = [];
    static char[] scratch = new char[256];

    sealed class Part
    {
        public Texture Texture = Texture.White;
        public readonly MeshBuffer Mesh = new();
    }

    readonly TextLayout layout = new();
    readonly List<Part> parts = [];
    int partCount, firstOfLayer;

    char[] letters = [];
    int length;
    string? content = "";

    string style = "";
    float size = 36, lineSpacing = 1, pixelsPerUnit;
    Vector2 autoSize, preferred;
    TextAlign align;
    TextVerticalAlign verticalAlign = TextVerticalAlign.Middle;
    TextOverflow overflow;
    bool wrap = true, richText = true;
    CornerColors? gradient;
    int maxVisibleCharacters = int.MaxValue, sortingLayer = SortingLayers.IndexOf("Default"), generation;

    bool isRead, isArranged;
    RectF arrangedIn;
    float preferredFor = float.NaN;

    /// <summary>Raised when a text has new content. Its properties already return values for the new content.</summary>
    public static event Action<Text>? Changed;

    /// <summary>May contain tags, unless <see cref="RichText"/> is off.</summary>
    [Authored] public string Content
    {
        get => content ??= new(letters, 0, length);
        set => Write(value, value ?? "");
    }

    /// <summary>The name of one of the project's text styles; the first one if empty.</summary>
    [Authored]
    public string Style
    {
        get => style;
        set
        {
            var known = ProjectSettings.Current.TextStyles.Keys;
            if (value.Length > 0 && known.Count > 0 && !known.Contains(value)) throw new FormatException($"there is no text style '{value}'{Spelling.Guess(value, known)}");
            Set(ref style, value, rereads: true);
        }
    }

    [Authored] public float Size { get => size; set => Set(ref size, value); }

    /// <summary>The smallest and largest size: the text gets the largest whole size that fits the rectangle. Zero uses <see cref="Size"/> instead.</summary>
    [Authored] public Vector2 AutoSize { get => autoSize; set => Set(ref autoSize, value); }
    [Authored] public float LineSpacing { get => lineSpacing; set => Set(ref lineSpacing, value); }
    [Authored] public TextAlign Align { get => align; set => Set(ref align, value); }
    [Authored] public TextVerticalAlign VerticalAlign { get => verticalAlign; set => Set(ref verticalAlign, value); }
    [Authored] public bool Wrap { get => wrap; set => Set(ref wrap, value); }
    [Authored] public TextOverflow Overflow { get => overflow; set => Set(ref overflow, value); }
    [Authored] public bool RichText { get => richText; set => Set(ref richText, value, rereads: true); }

    /// <summary>Multiplied with the colour.</summary>
    [Authored] public CornerColors? Gradient
    {
        get => gradient;
        set { gradient = value; MarkMeshDirty(); }
    }

    /// <summary>Hides all characters after this many, without changing the layout.</summary>
    [Authored] public int MaxVisibleCharacters
    {
        get => maxVisibleCharacters;
        set
        {
            if (maxVisibleCharacters == value) return;
            maxVisibleCharacters = value;
            MarkMeshDirty();
        }
    }

    [Authored] public string SortingLayer { get; set => (sortingLayer, field) = (SortingLayers.IndexOf(value), value); } = "Default";
    [Authored] public int SortingOrder { get; set; }

    /// <summary>The number of letters, pictures and line ends, without tags.</summary>
    public int CharacterCount
    {
        get
        {
            Read();
            return layout.CharacterCount;
        }
    }

    /// <summary>The visible text on a single line, without tags or pictures.</summary>
    internal string PlainContent
    {
        get
        {
            Read();
            return layout.Letters.ToString().Replace(Engine.RichText.PictureMark.ToString(), "").Replace('\n', ' ').Trim();
        }
    }

    /// <summary>The size in use, which depends on the rectangle if <see cref="AutoSize"/> is set.</summary>
    public float CurrentSize
    {
        get
        {
            ForceLayout();
            return layout.Size;
        }
    }

    /// <summary>Why the text doesn't fit its rectangle even at the smallest size: "torn" (inside a word), "too wide" or "too high". Null if it fits.</summary>
    public string? Misfit
    {
        get
        {
            ForceLayout();
            return arrangedIn.Width <= 0 ? null : layout.FindMisfit(arrangedIn);
        }
    }

    /// <summary>The width of the longest line without wrapping, and the height at the current width.</summary>
    public Vector2 PreferredSize
    {
        get
        {
            Read();
            float width = wrap && Owner.Rect is { Size.X: > 0 } r ? r.Size.X : float.PositiveInfinity;
            if (preferredFor == width) return preferred;
            float largest = autoSize.Y > 0 ? autoSize.Y : size;
            preferred = new(layout.Measure(largest, float.PositiveInfinity, false, lineSpacing).X, layout.Measure(largest, width, wrap, lineSpacing).Y);
            preferredFor = width;
            isArranged = false;
            return preferred;
        }
    }

    /// <summary>Escapes untrusted text, so that nothing in it is treated as a tag.</summary>
    public static string Escape(string text) => Engine.RichText.Escape(text);

    /// <summary>Formats the content, as in "{0}/{1}", without allocating a string. For counters that change constantly.</summary>
    public void SetFormatted<T>(string format, T a)
    {
        int n;
        while (!scratch.AsSpan().TryWrite(CultureInfo.CurrentCulture, Parsed(format), out n, a)) Array.Resize(ref scratch, scratch.Length * 2);
        Write(scratch.AsSpan(0, n), null);
    }

    public void SetFormatted<T1, T2>(string format, T1 a, T2 b)
    {
        int n;
        while (!scratch.AsSpan().TryWrite(CultureInfo.CurrentCulture, Parsed(format), out n, a, b)) Array.Resize(ref scratch, scratch.Length * 2);
        Write(scratch.AsSpan(0, n), null);
    }

    public void SetFormatted<T1, T2, T3>(string format, T1 a, T2 b, T3 c)
    {
        int n;
        while (!scratch.AsSpan().TryWrite(CultureInfo.CurrentCulture, Parsed(format), out n, a, b, c)) Array.Resize(ref scratch, scratch.Length * 2);
        Write(scratch.AsSpan(0, n), null);
    }

    static CompositeFormat Parsed(string format)
    {
        if (!formats.TryGetValue(format, out var parsed)) formats[format] = parsed = CompositeFormat.Parse(format);
        return parsed;
    }

    void Write(ReadOnlySpan<char> text, string? same)
    {
        if (text.SequenceEqual(letters.AsSpan(0, length))) return;
        if (letters.Length < text.Length) letters = new char[Math.Max(text.Length, 8)];
        text.CopyTo(letters);
        length = text.Length;
        content = same;
        MarkUnread();
        if (Owner is { IsPrototype: false }) Changed.CallEach(this);
    }

    void Set<T>(ref T member, T value, bool rereads = false)
    {
        if (EqualityComparer<T>.Default.Equals(member, value)) return;
        member = value;
        if (rereads) MarkUnread();
        else MarkUnarranged();
    }

    void MarkUnread()
    {
        isRead = false;
        MarkUnarranged();
    }

    void MarkUnarranged()
    {
        isArranged = false;
        preferredFor = float.NaN;
        MarkMeshDirty();
        if (Owner?.Rect is { } r) Layout.MarkDirty(r);
    }

    void Read()
    {
        if (isRead) return;
        isRead = true;
        layout.Read(letters.AsSpan(0, length), TextStyle, richText);
    }

    TextStyle TextStyle
    {
        get
        {
            var styles = ProjectSettings.Current.TextStyles;
            if (styles.TryGetValue(style, out var found)) return found;
            foreach (var first in styles.Values) return first;
            return new("");
        }
    }

    /// <summary>The x-coordinate of a caret before this character, in the rectangle's coordinates.</summary>
    internal float PenBefore(int character)
    {
        ForceLayout();
        return layout.PenBefore(character);
    }

    /// <summary>Updates the positions of all letters immediately.</summary>
    public void ForceLayout()
    {
        Read();
        var box = Owner.Rect?.Rect ?? default;
        if (isArranged && box == arrangedIn) return;
        isArranged = true;
        arrangedIn = box;
        // Without a width there is nothing to fit into: the text is placed around a point.
        bool isPoint = box.Width <= 0;
        layout.Arrange(
            box, autoSize.Y > 0 && !isPoint ? (autoSize.X, autoSize.Y) : (size, size), wrap && !isPoint, isPoint ? TextOverflow.Show : overflow,
            lineSpacing, align, verticalAlign);
    }

    public LayoutSize SizeAlong(int axis) => new(0, PreferredSize[axis]);

    /// <summary>The link at a screen point, or null.</summary>
    /// <param name="camera">The camera that shows a text in the world; by default the main one.</param>
    public string? FindLink(Vector2 screenPoint, Camera? camera = null)
    {
        Vector3 world;
        if (Canvas is { } canvas)
        {
            if (!canvas.TryGetWorldPoint(screenPoint, out world)) return null;
        }
        else if ((camera ?? Cameras.Main) is { } eye) world = eye.ScreenToWorld(new(screenPoint, Vector3.Dot(Transform.Position - eye.Transform.Position, eye.Transform.Forward)));
        else return null;

        ForceLayout();
        var p = Transform.InverseTransformPoint(world) / LocalScale;
        foreach (ref readonly var piece in layout.Pieces)
            if (!piece.IsHidden && layout.LooksOf(piece).Link is { } link
                && p.X >= piece.At.X && p.X < piece.At.X + piece.Advance * piece.Size
                && p.Y >= piece.At.Y - piece.Size * 0.3f && p.Y < piece.At.Y + piece.Size) return link;
        return null;
    }

    float LocalScale => Owner.Rect == null ? WorldScale : 1;

    private protected override void OnColorChanged(Color old)
    {
        // Opacity is applied when drawing. Colours are stored in the vertices, since outlines have their own.
        if (old.WithAlpha(1) != Color.WithAlpha(1)) MarkMeshDirty();
    }

    internal override void Draw(DrawList list, float alpha)
    {
        alpha *= Color.A * Tint.A;
        if (alpha <= 0 || length == 0) return;
        float wanted = Canvas?.PixelsPerUnit ?? WorldPixelsPerUnit();
        bool isCoarse = Canvas is { Mode: not CanvasMode.World } ? wanted != pixelsPerUnit : wanted > pixelsPerUnit * Coarse || wanted * Coarse < pixelsPerUnit;
        if (isCoarse || generation != Glyphs.Generation)
        {
            pixelsPerUnit = wanted;
            MarkMeshDirty();
        }
        UpdateMesh();
        var place = Canvas is { } canvas ? canvas.ToWholePixels(Transform.LocalToWorld) : Matrix4x4.CreateScale(LocalScale) * Transform.LocalToWorld;
        for (int i = 0; i < partCount; i++) list.Add(parts[i].Mesh, parts[i].Texture, place, Tint.WithAlpha(alpha), default, ModifiedMaterial);
    }

    float WorldPixelsPerUnit() => Cameras.Main is { } c ? c.PixelRect.Height / 2 / c.OrthographicSize * MathF.Abs(Transform.LossyScale.Y) * LocalScale : 1;

    private protected override void RebuildMesh()
    {
        ForceLayout();
        generation = Glyphs.Generation;
        partCount = firstOfLayer = 0;
        var pieces = layout.Pieces;
        // All outlines first, then the fills.
        foreach (ref readonly var p in pieces)
            if (Shows(p) && !IsPicture(p) && layout.LooksOf(p) is { Style: { Outline: > 0 } or { Shadow: > 0 } } looks)
                AddLetter(p, looks, looks.Style, looks.Style.OutlineColor, false);
        // Fills may share the last part with the outlines, since a part is drawn in order.
        firstOfLayer = Math.Max(partCount - 1, 0);
        foreach (ref readonly var p in pieces)
        {
            if (!Shows(p)) continue;
            var looks = layout.LooksOf(p);
            if (IsPicture(p)) AddPicture(p, looks);
            else AddLetter(p, looks, null, looks.Color ?? Color.WithAlpha(1), gradient != null);
        }
        foreach (ref readonly var p in pieces)
            if (p is { IsHidden: false, Kind: not PieceKind.LineEnd } && p.Character < maxVisibleCharacters
                && layout.LooksOf(p) is var looks && (looks.Marks & Marks.Underline) != 0)
                PartOn(Texture.White).AddQuad(
                    new(p.At.X, p.At.Y - LineBelow * p.Size, p.Advance * p.Size, LineThickness * p.Size), default, Faded(looks.Color ?? Color.WithAlpha(1), looks));
        for (int i = 0; i < partCount; i++) Modify(parts[i].Mesh);
    }

    bool Shows(in Piece p) => !p.IsHidden && (p.Kind is PieceKind.Letter or PieceKind.Picture || p.IsDots) && p.Character < maxVisibleCharacters;

    static bool IsPicture(in Piece p) => p.Kind == PieceKind.Picture && !p.IsDots;

    static Color Faded(Color c, in Looks looks) => c.WithAlpha(c.A * looks.Alpha);

    /// <summary>The mesh for a texture. Letters don't overlap, so the outlines and the fills each need only one mesh per texture.</summary>
    MeshBuffer PartOn(Texture texture)
    {
        for (int i = firstOfLayer; i < partCount; i++)
            if (parts[i].Texture == texture) return parts[i].Mesh;
        if (partCount == parts.Count) parts.Add(new());
        var part = parts[partCount++];
        part.Texture = texture;
        part.Mesh.Clear();
        part.Mesh.Reserve(layout.Pieces.Length * (TextStyle is { Outline: > 0 } or { Shadow: > 0 } ? 2 : 1));
        return part.Mesh;
    }

    void AddLetter(in Piece p, in Looks looks, TextStyle? rim, Color color, bool isShaded)
    {
        var (font, id) = p.IsDots ? (layout.Dots.Font, layout.Dots.Glyph) : (p.Font!, p.Glyph);
        float wanted = p.Size * pixelsPerUnit;
        int pixels = Math.Clamp((int)MathF.Round(wanted), 1, Glyphs.LargestSize);
        var glyph = Glyphs.Get(font, id, pixels, rim, (looks.Marks & Marks.Bold) != 0);
        if (glyph == Glyph.Empty) return;

        var pen = (p.At + new Vector2(p.OffsetX, p.OffsetY) * p.Size) * pixelsPerUnit;
        // Glyphs drawn at the size they were rasterised for are snapped to whole pixels, which keeps their edges sharp.
        bool isExact = wanted < Glyphs.LargestSize;
        float scale = isExact ? 1 : wanted / pixels;
        var at = (isExact ? new(MathF.Round(pen.X), MathF.Round(pen.Y)) : pen) + glyph.Offset * scale;
        var (corner, extent) = (at / pixelsPerUnit, glyph.Size * scale / pixelsPerUnit);
        var mesh = PartOn(glyph.Place.Page);
        mesh.AddQuad(new(corner.X, corner.Y, extent.X, extent.Y), glyph.Place.Uv, Faded(color, looks));

        var corners = CollectionsMarshal.AsSpan(mesh.Vertices)[^4..];
        if (isShaded && gradient is { } g)
        {
            corners[0].Color *= g.UpperLeft;
            corners[1].Color *= g.LowerLeft;
            corners[2].Color *= g.LowerRight;
            corners[3].Color *= g.UpperRight;
        }
        if ((looks.Marks & Marks.Italic) == 0) return;
        foreach (ref var v in corners) v.Position.X += (v.Position.Y - p.At.Y) * Slant;
    }

    void AddPicture(in Piece p, in Looks looks)
    {
        if (looks.Picture is not { } s) return;
        float unit = p.Advance * p.Size / s.Size.X;
        // Centred on the height of the capitals.
        float bottom = p.At.Y + layout.CapHeight * p.Size / 2 - s.Size.Y * unit / 2;
        var painted = s.Painted;
        PartOn(s.Texture).AddQuad(new(p.At.X + painted.X * unit, bottom + painted.Y * unit, painted.Width * unit, painted.Height * unit), s.Uv, Faded(Color.White, looks));
    }

    int IDrawEntry.SortingLayer => sortingLayer;
    int IDrawEntry.LayerMask => Canvas == null ? 1 << Owner.Layer : 0;
    Vector3 IDrawEntry.SortingPosition => Transform.Position;
    RectF? IDrawEntry.WorldBounds => null;
    void IDrawEntry.Draw(DrawList list) => Draw(list, 1);

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        Drawing.Register(this);
    }

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        Drawing.Unregister(this);
    }

    [OnEngineStart]
    internal static void Reset() => Changed = null;
}
