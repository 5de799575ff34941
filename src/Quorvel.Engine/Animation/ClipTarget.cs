using System.Numerics;

namespace Quorvel.Engine;

/// <summary>
/// One number of an object that clips drive: <c>pos rot scale</c> (.x .y .z; rot alone is the turn about z, scale alone the whole size), <c>anchored size</c>
/// (.x .y), <c>alpha</c>, <c>color</c> (.r .g .b .a), <c>active</c>, <c>sprite</c>, or <c>Class.member</c> of a component.
/// </summary>
abstract class ClipTarget
{
    internal abstract float Value { get; set; }

    /// <summary>Nothing lies between two of its values.</summary>
    internal virtual bool IsStepped => false;

    /// <summary>Null: there is no such member.</summary>
    internal static ClipTarget? Find(SceneObject o, string member, List<Sprite> sprites)
    {
        string[] parts = member.Split('.');
        string part = parts.Length > 1 ? parts[^1] : "";
        switch (parts[0])
        {
            case "pos": return Part<Vector3>(o.Transform, static t => ((Transform)t).LocalPosition, static (t, v) => ((Transform)t).LocalPosition = v, part);
            case "rot": return Part<Vector3>(o.Transform, static t => ((Transform)t).LocalEuler, static (t, v) => ((Transform)t).LocalEuler = v, part.Length > 0 ? part : "z");
            case "scale" when part.Length > 0: return Part<Vector3>(o.Transform, static t => ((Transform)t).LocalScale, static (t, v) => ((Transform)t).LocalScale = v, part);
            case "scale": return Part<float>(o.Transform, static t => ((Transform)t).LocalScale.X, static (t, v) => ((Transform)t).LocalScale = new(v), "");
            case "anchored" when o.Rect != null: return Part<Vector2>(o.Rect, static r => ((RectTransform)r).AnchoredPosition, static (r, v) => ((RectTransform)r).AnchoredPosition = v, part);
            case "size" when o.Rect != null: return Part<Vector2>(o.Rect, static r => ((RectTransform)r).SizeDelta, static (r, v) => ((RectTransform)r).SizeDelta = v, part);
            case "active": return Part<bool>(o, static o => ((SceneObject)o).ActiveSelf, static (o, v) => ((SceneObject)o).SetActive(v), "");
            case "alpha" when o.Get<CanvasGroup>() is { } group: return Part<float>(group, static g => ((CanvasGroup)g).Alpha, static (g, v) => ((CanvasGroup)g).Alpha = v, "");
            case "alpha": return FindColor(o, "a");
            case "color": return FindColor(o, part);
            case "sprite" when o.Get<SpriteRenderer>() is { } r: return new SpriteTarget(r, r.Sprite, static (r, s) => ((SpriteRenderer)r).Sprite = s, sprites);
            case "sprite" when o.Get<Image>() is { } i: return new SpriteTarget(i, i.Sprite, static (i, s) => ((Image)i).Sprite = s, sprites);
        }
        if (parts.Length < 2 || AuthoredTypes.Find(parts[0], typeof(Component), out _) is not { } type || o.components.Find(type.IsInstanceOfType) is not { } c) return null;
        if (Array.FindLast(AuthoredMember.Of(type), m => string.Equals(m.Name, parts[1], StringComparison.OrdinalIgnoreCase)) is not { } found) return null;
        return Own<float>() ?? Own<bool>() ?? Own<int>() ?? Own<Vector2>() ?? Own<Vector3>() ?? Own<Vector4>() ?? Own<Color>();

        ClipTarget? Own<T>() where T : struct
        {
            if (found.Type != typeof(T)) return null;
            var (get, set) = found.Access<T>();
            return Part(c, get, set, parts.Length > 2 ? part : "");
        }
    }

    static ClipTarget? FindColor(SceneObject o, string part) =>
        o.Get<SpriteRenderer>() is { } r ? Part<Color>(r, static r => ((SpriteRenderer)r).Color, static (r, c) => ((SpriteRenderer)r).Color = c, part)
        : o.Get<Graphic>() is { } g ? Part<Color>(g, static g => ((Graphic)g).Color, static (g, c) => ((Graphic)g).Color = c, part)
        : null;

    static PartTarget<T>? Part<T>(EngineObject on, Func<object, T> get, Action<object, T> set, string part) where T : struct
    {
        var kind = PartTarget<T>.Kind;
        int index = kind.Letters.Length == 0 && part.Length == 0 ? 0 : part.Length == 1 ? kind.Letters.IndexOf(part[0]) : -1;
        return index < 0 ? null : new(on, get, set, index);
    }

    /// <summary>A part of a value, "x" of a place or the only one of a number.</summary>
    sealed class PartTarget<T>(EngineObject on, Func<object, T> get, Action<object, T> set, int index) : ClipTarget where T : struct
    {
        internal static readonly Parts<T> Kind = (Parts<T>)Parts.Of[typeof(T)];

        internal override float Value
        {
            get => Kind.Read(get(on), index);
            set
            {
                if (!on.IsDestroyed) set(on, Kind.Write(get(on), index, value));
            }
        }

        internal override bool IsStepped => typeof(T) == typeof(bool);
    }

    /// <summary>0: the sprite it was made with; above: those of the clips.</summary>
    sealed class SpriteTarget(EngineObject on, Sprite? first, Action<object, Sprite?> set, List<Sprite> sprites) : ClipTarget
    {
        internal override float Value
        {
            get;
            set
            {
                if (field == value || on.IsDestroyed) return;
                field = value;
                set(on, value < 1 ? first : sprites[(int)value - 1]);
            }
        }

        internal override bool IsStepped => true;
    }

    sealed record Parts<T>(string Letters, Func<T, int, float> Read, Func<T, int, float, T> Write);

    static class Parts
    {
        internal static readonly Dictionary<Type, object> Of = new()
        {
            [typeof(float)] = new Parts<float>("", static (v, _) => v, static (_, _, x) => x),
            [typeof(int)] = new Parts<int>("", static (v, _) => v, static (_, _, x) => (int)MathF.Round(x)),
            [typeof(bool)] = new Parts<bool>("", static (v, _) => v ? 1 : 0, static (_, _, x) => x >= 0.5f),
            [typeof(Vector2)] = new Parts<Vector2>("xy", static (v, i) => v[i], static (v, i, x) => { v[i] = x; return v; }),
            [typeof(Vector3)] = new Parts<Vector3>("xyz", static (v, i) => v[i], static (v, i, x) => { v[i] = x; return v; }),
            [typeof(Vector4)] = new Parts<Vector4>("xyzw", static (v, i) => v[i], static (v, i, x) => { v[i] = x; return v; }),
            [typeof(Color)] = new Parts<Color>("rgba", static (c, i) => i switch { 0 => c.R, 1 => c.G, 2 => c.B, _ => c.A },
                static (c, i, x) => i switch { 0 => c with { R = x }, 1 => c with { G = x }, 2 => c with { B = x }, _ => c with { A = x } })
        };
    }
}
