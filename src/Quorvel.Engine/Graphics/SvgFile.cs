using System.Globalization;
using System.Numerics;
using System.Xml;
using System.Xml.Linq;
using Svg.Skia;

namespace Quorvel.Engine;

/// <summary>The metadata in an SVG file that the engine uses besides its drawing.</summary>
sealed class SvgFile
{
    /// <param name="Index">The position among the root's child elements.</param>
    /// <param name="Pivot">In units of the view box, y downwards; null: the centre of the part's drawing.</param>
    internal readonly record struct Part(string Name, string? Parent, int Index, Vector2? Pivot);

    const float DefaultPixelsPerUnit = 100;

    readonly string file;
    readonly XElement root;

    public SvgFile(string file)
    {
        this.file = file;
        Text = File.ReadAllText(file);
        try { root = XDocument.Parse(Text, LoadOptions.SetLineInfo).Root!; }
        catch (XmlException e) { throw new FormatException($"{file}({e.LineNumber}): {e.Message}", e); }
        var box = Numbers(root, "viewBox", 4) ?? throw Fault(root, "a picture needs a viewBox");
        Size = new(box[2], box[3]);
        if ((Numbers(root, "width", 1)?[0] ?? Size.X, Numbers(root, "height", 1)?[0] ?? Size.Y) != (Size.X, Size.Y))
            throw Fault(root, "width and height differ from the viewBox: only a corner of the picture would be visible");
        Corner = new(box[0], box[1]);
        PixelsPerUnit = Numbers(root, "data-ppu", 1)?[0] ?? DefaultPixelsPerUnit;
        Detail = Numbers(root, "data-detail", 1)?[0] ?? 1;
        Origin = Point(root, "data-origin") ?? Corner + Size / 2;
        if (Numbers(root, "data-border", 4) is { } b) Border = new(b[0], b[1], b[2], b[3]);
    }

    public string Name => Path.GetFileNameWithoutExtension(file);
    public string Text { get; }
    public Vector2 Size { get; }
    public Vector2 Corner { get; }
    public float PixelsPerUnit { get; }

    /// <summary>Multiplies the rasterised resolution, for pictures that some screens enlarge.</summary>
    public float Detail { get; }

    /// <summary>The point by which a figure is placed, in units of the view box.</summary>
    public Vector2 Origin { get; }

    /// <summary>The left, top, right and bottom margins that aren't stretched.</summary>
    public Vector4 Border { get; }

    /// <summary>Every element below the root that has an id, in drawing order.</summary>
    public IEnumerable<Part> Parts =>
        from at in root.Elements().Select((e, i) => (Element: e, Index: i))
        let id = (string?)at.Element.Attribute("id")
        where id != null && at.Element.Name.LocalName != "defs"
        select new Part(id, (string?)at.Element.Attribute("data-parent"), at.Index, Point(at.Element, "data-pivot"));

    /// <summary>Parses the drawing itself. This takes milliseconds, so call it on other threads.</summary>
    public SKSvg Open()
    {
        var svg = new SKSvg();
        if (svg.FromSvg(Text) == null) throw new FormatException($"{file}: the picture cannot be drawn.");
        return svg;
    }

    /// <summary>The centre of a part's drawing.</summary>
    public static Vector2 Middle(SKSvg svg, in Part part) =>
        Node(svg, part) is { GeometryBounds: var b } ? new(b.Left + b.Width / 2, b.Top + b.Height / 2) : default;

    public static SvgSceneNode? Node(SKSvg svg, in Part part) =>
        svg.TryGetRetainedSceneNode(svg.SourceDocument!.Children[part.Index], out var node) ? node : null;

    Vector2? Point(XElement e, string name) => Numbers(e, name, 2) is { } p ? new(p[0], p[1]) : null;

    float[]? Numbers(XElement e, string name, int count)
    {
        if ((string?)e.Attribute(name) is not { } text) return null;
        var parts = text.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries);
        var numbers = new float[count];
        if (parts.Length != count) throw Fault(e, $"{name} requires {count} numbers, not \"{text}\"");
        for (int i = 0; i < count; i++)
            if (!float.TryParse(parts[i], NumberStyles.Float, CultureInfo.InvariantCulture, out numbers[i])) throw Fault(e, $"{name} requires numbers, not \"{text}\"");
        return numbers;
    }

    FormatException Fault(IXmlLineInfo at, string what) => new($"{file}({at.LineNumber}): {what}");
}
