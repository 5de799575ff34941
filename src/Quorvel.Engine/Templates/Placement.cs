using System.Numerics;

namespace Quorvel.Engine;

/// <summary>Applies the placement attributes, which objects and uses of templates have in common.</summary>
static class Placement
{
    readonly record struct Anchors(Vector2 Min, Vector2 Max, Vector2 Pivot);

    static readonly Dictionary<string, Anchors> presets = new()
    {
        ["center"] = At(0.5f, 0.5f), ["top"] = At(0.5f, 1), ["bottom"] = At(0.5f, 0), ["left"] = At(0, 0.5f), ["right"] = At(1, 0.5f),
        ["top-left"] = At(0, 1), ["top-right"] = At(1, 1), ["bottom-left"] = At(0, 0), ["bottom-right"] = At(1, 0),
        ["fill"] = new(Vector2.Zero, Vector2.One, new(0.5f)),
        ["fill-top"] = new(new(0, 1), new(1, 1), new(0.5f, 1)), ["fill-bottom"] = new(new(0, 0), new(1, 0), new(0.5f, 0)),
        ["fill-left"] = new(new(0, 0), new(0, 1), new(0, 0.5f)), ["fill-right"] = new(new(1, 0), new(1, 1), new(1, 0.5f))
    };

    static readonly string[] forRectangles = ["at", "size", "inset", "pivot", "anchorMin", "anchorMax", "sizeDelta"];

    internal static readonly string[] Attributes = ["pos", "rot", "scale", "part", .. forRectangles];

    static Anchors At(float x, float y) => new(new(x, y), new(x, y), new(x, y));

    internal static bool MakesRectangle(AuthoredNode node) => Array.Exists(node.Attributes, a => Array.IndexOf(forRectangles, a.Name) >= 0);

    internal static void Apply(AuthoredReader reader, SceneObject o, AuthoredNode node, Scope scope, bool atIsPath)
    {
        var t = o.Transform;
        if (Numbers("rot") is { } rot) t.LocalEuler = rot.Length == 1 ? new(0, 0, rot[0]) : ToVector(rot);
        if (Numbers("scale") is { } scale) t.LocalScale = scale.Length == 1 ? new(scale[0]) : ToVector(scale, 1);
        if (o.Rect is { } rect) PlaceRectangle(rect);
        else
        {
            var start = PartPosition();
            if (Numbers("pos") is { } pos) t.LocalPosition = ToVector(pos) + (start ?? default);
            else if (start != null) t.LocalPosition = start.Value;
        }

        void PlaceRectangle(RectTransform rect)
        {
            var at = atIsPath ? null : node.Attribute("at");
            if (at != null)
            {
                string name = reader.TextOf(at, scope);
                if (presets.TryGetValue(name, out var a))
                {
                    // The size of a side is only kept if it isn't stretched before or after: otherwise it means the insets.
                    var stretched = rect.AnchorMax - rect.AnchorMin + (a.Max - a.Min);
                    rect.SizeDelta = new(stretched.X == 0 ? rect.SizeDelta.X : 0, stretched.Y == 0 ? rect.SizeDelta.Y : 0);
                    (rect.AnchorMin, rect.AnchorMax, rect.Pivot, rect.AnchoredPosition) = (a.Min, a.Max, a.Pivot, default);
                }
                else reader.Fault(new(scope, at.Line), $"'{name}' is not a valid placement", name, presets.Keys);
            }
            if (Numbers("anchorMin", 2) is { } min) rect.AnchorMin = new(min[0], min[1]);
            if (Numbers("anchorMax", 2) is { } max) rect.AnchorMax = new(max[0], max[1]);
            if (Numbers("pivot", 2) is { } pivot) rect.Pivot = new(pivot[0], pivot[1]);
            if (Numbers("sizeDelta", 2) is { } delta) rect.SizeDelta = new(delta[0], delta[1]);
            var filled = rect.AnchorMax - rect.AnchorMin;
            var now = rect.SizeDelta;
            // A size of 0 along a stretched side keeps its insets.
            if (Numbers("size", 2) is [var width, var height])
                now = new(filled.X > 0 && width == 0 ? now.X : width, filled.Y > 0 && height == 0 ? now.Y : height);

            var shift = Vector2.Zero;
            var inset = Numbers("inset", 4);
            if (inset is [var left, var top, var right, var bottom])
            {
                shift.X = Shift(rect.AnchorMin.X, filled.X, rect.Pivot.X, left, right);
                shift.Y = Shift(rect.AnchorMin.Y, filled.Y, rect.Pivot.Y, bottom, top);
                now = new(filled.X > 0 ? -left - right : now.X, filled.Y > 0 ? -top - bottom : now.Y);
            }
            rect.SizeDelta = now;
            if (Numbers("pos") is { } pos)
            {
                rect.AnchoredPosition = new Vector2(pos[0], pos[1]) + shift;
                if (pos.Length > 2) rect.LocalPosition = rect.LocalPosition with { Z = pos[2] };
            }
            else if (inset != null) rect.AnchoredPosition = shift;
        }

        // Stretched: between both insets. At an edge: away from it. In the middle, insets have no effect.
        static float Shift(float anchor, float filled, float pivot, float low, float high) =>
            filled > 0 ? low * (1 - pivot) - high * pivot : anchor == 0 ? low : anchor == 1 ? -high : 0;

        Vector3? PartPosition()
        {
            if (node.Attribute("part") is not { } part) return null;
            var place = new Place(scope, part.Line);
            string text = reader.TextOf(part, scope);
            if (text.Split(':') is not [var figure, var name])
            {
                reader.Fault(place, $"'{text}' is not a part; expected 'figure:part'");
                return null;
            }
            if (reader.TakeSheet(figure, place) is not { } sheet) return null;
            foreach (var p in sheet.Parts)
                if (p.Sprite.Name == name) return new(p.Position, 0);
            reader.Fault(place, $"'{figure}' has no part '{name}'", name, sheet.Parts.Select(p => p.Sprite.Name));
            return null;
        }

        float[]? Numbers(string name, int count = 0)
        {
            if (node.Attribute(name) is not { } attribute) return null;
            string text = reader.TextOf(attribute, scope);
            int given = text.AsSpan().Count(',') + 1;
            bool fits = count > 0 ? given == count : given is 2 or 3 || given == 1 && name != "pos";
            if (fits && PlainValues.TryNumbers(text, given, out float[] numbers)) return numbers;
            reader.Fault(new(scope, attribute.Line), $"{name} requires {(count > 0 ? $"{count} numbers" : "numbers")}, not '{text}'");
            return null;
        }
    }

    static Vector3 ToVector(float[] n, float z = 0) => new(n[0], n[1], n.Length > 2 ? n[2] : z);
}
