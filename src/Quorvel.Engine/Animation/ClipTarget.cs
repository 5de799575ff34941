using System.Numerics;

namespace Quorvel.Engine;

/// <summary>
/// A number of an object that clips can drive: <c>pos rot scale</c> (.x .y .z; rot alone is the rotation about z, scale alone a uniform scale),
/// <c>anchored size</c> (.x .y), <c>alpha</c>, <c>color</c> (.r .g .b .a), <c>active</c>, <c>sprite</c>, or <c>Class.member</c>.
/// </summary>
abstract class ClipTarget
{
    internal abstract float Value { get; set; }

    /// <summary>Whether its values can't be interpolated.</summary>
    internal virtual bool IsStepped => false;

    /// <summary>Whether it is in degrees, where 357 is close to 0.</summary>
    internal bool IsAngle { get; private set; }

    /// <summary>Returns null if there is no such member.</summary>
    internal static ClipTarget? Find(SceneObject o, string member, List<Sprite> sprites)
    {
        string[] words = member.Split('.');
        string part = words.Length > 1 ? words[^1] : "";
        var found = words[0] switch
        {
            "pos" => Part(o.Transform, static t => t.LocalPosition, static (t, v) => t.LocalPosition = v, part),
            "rot" => Part(o.Transform, static t => t.LocalEuler, static (t, v) => t.LocalEuler = v, part.Length > 0 ? part : "z"),
            "scale" when part.Length > 0 => Part(o.Transform, static t => t.LocalScale, static (t, v) => t.LocalScale = v, part),
            "scale" => Part(o.Transform, static t => t.LocalScale.X, static (t, v) => t.LocalScale = new(v), ""),
            "anchored" => Part(o.Rect, static r => r.AnchoredPosition, static (r, v) => r.AnchoredPosition = v, part),
            "size" => Part(o.Rect, static r => r.SizeDelta, static (r, v) => r.SizeDelta = v, part),
            "active" => Part(o, static o => o.ActiveSelf, static (o, v) => o.SetActive(v), ""),
            "alpha" => Part(o.Get<CanvasGroup>(), static g => g.Alpha, static (g, v) => g.Alpha = v, "") ?? FindColor(o, "a"),
            "color" => FindColor(o, part),
            "sprite" when o.Get<SpriteRenderer>() is { } r => new SpriteTarget(r, r.Sprite, s => r.Sprite = s, sprites),
            "sprite" when o.Get<Image>() is { } i => new SpriteTarget(i, i.Sprite, s => i.Sprite = s, sprites),
            _ => words.Length < 2 ? null : FindOwn(o, words[0], words[1], words.Length > 2 ? part : "")
        };
        found?.IsAngle = words[0] == "rot";
        return found;
    }

    static ClipTarget? FindColor(SceneObject o, string part) =>
        Part(o.Get<SpriteRenderer>(), static r => r.Color, static (r, c) => r.Color = c, part)
        ?? Part(o.Get<Graphic>(), static g => g.Color, static (g, c) => g.Color = c, part);

    /// <summary>Finds an authored member of a component.</summary>
    static ClipTarget? FindOwn(SceneObject o, string type, string name, string part)
    {
        if (AuthoredTypes.Find(type, typeof(Component), out _) is not { } wanted) return null;
        if (o.components.Find(wanted.IsInstanceOfType) is not { } c) return null;
        var member = Array.FindLast(AuthoredMember.Of(wanted), m => string.Equals(m.Name, name, StringComparison.OrdinalIgnoreCase));
        return Own<float>() ?? Own<bool>() ?? Own<int>() ?? Own<Vector2>() ?? Own<Vector3>() ?? Own<Vector4>() ?? Own<Color>();

        ClipTarget? Own<T>() where T : struct
        {
            if (member?.Type != typeof(T)) return null;
            var (get, set) = member.Access<T>();
            return Part<Component, T>(c, get, set, part);
        }
    }

    static ClipTarget? Part<TOwner, T>(TOwner? on, Func<TOwner, T> get, Action<TOwner, T> set, string part)
        where TOwner : EngineObject where T : struct
    {
        string letters = Parts.Of<T>().Letters;
        int index = letters.Length == 0 && part.Length == 0 ? 0 : part.Length == 1 ? letters.IndexOf(part[0]) : -1;
        return on == null || index < 0 ? null : new PartTarget<TOwner, T>(on, get, set, index);
    }

    /// <summary>One component of a value, such as "x" of a position, or a plain number.</summary>
    sealed class PartTarget<TOwner, T>(TOwner on, Func<TOwner, T> get, Action<TOwner, T> set, int index) : ClipTarget
        where TOwner : EngineObject where T : struct
    {
        static readonly Parts<T> parts = Parts.Of<T>();

        internal override float Value
        {
            get => parts.Read(get(on), index);
            set
            {
                if (!on.IsDestroyed) set(on, parts.Write(get(on), index, value));
            }
        }

        internal override bool IsStepped => typeof(T) == typeof(bool);
    }

    /// <summary>0: the original sprite; from 1 on: the sprites of the clips.</summary>
    sealed class SpriteTarget(EngineObject on, Sprite? first, Action<Sprite?> set, List<Sprite> sprites) : ClipTarget
    {
        internal override float Value
        {
            get;
            set
            {
                if (field == value || on.IsDestroyed) return;
                field = value;
                set(value < 1 ? first : sprites[(int)value - 1]);
            }
        }

        internal override bool IsStepped => true;
    }

    sealed record Parts<T>(string Letters, Func<T, int, float> Read, Func<T, int, float, T> Write);

    static class Parts
    {
        static readonly Dictionary<Type, object> all = new()
        {
            [typeof(float)] = new Parts<float>("", static (v, _) => v, static (_, _, x) => x),
            [typeof(int)] = new Parts<int>("", static (v, _) => v, static (_, _, x) => (int)MathF.Round(x)),
            [typeof(bool)] = new Parts<bool>("", static (v, _) => v ? 1 : 0, static (_, _, x) => x >= 0.5f),
            [typeof(Vector2)] = new Parts<Vector2>("xy", static (v, i) => v[i], static (v, i, x) => v.WithElement(i, x)),
            [typeof(Vector3)] = new Parts<Vector3>("xyz", static (v, i) => v[i], static (v, i, x) => v.WithElement(i, x)),
            [typeof(Vector4)] = new Parts<Vector4>("xyzw", static (v, i) => v[i], static (v, i, x) => v.WithElement(i, x)),
            [typeof(Color)] = new Parts<Color>("rgba", ReadColor, WriteColor)
        };

        internal static Parts<T> Of<T>() => (Parts<T>)all[typeof(T)];

        static float ReadColor(Color c, int i) => i switch { 0 => c.R, 1 => c.G, 2 => c.B, _ => c.A };

        static Color WriteColor(Color c, int i, float x) =>
            i switch { 0 => c with { R = x }, 1 => c with { G = x }, 2 => c with { B = x }, _ => c with { A = x } };
    }
}
