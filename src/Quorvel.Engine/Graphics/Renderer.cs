using System.Numerics;

namespace Quorvel.Engine;

/// <summary>Base class of components that draw something in the world.</summary>
public abstract class Renderer : Component, IDrawEntry
{
    Material? shared, own;
    int sortingLayer = SortingLayers.IndexOf("Default");

    [Authored] public string SortingLayer { get; set => (sortingLayer, field) = (SortingLayers.IndexOf(value), value); } = "Default";
    [Authored] public int SortingOrder { get; set; }

    /// <summary>Setting it discards the renderer's own copy.</summary>
    [Authored]
    public Material? SharedMaterial
    {
        get => own ?? shared;
        set => (shared, own) = (value, null);
    }

    /// <summary>A copy for this renderer alone, made on first use.</summary>
    public Material Material
    {
        get => own ??= shared?.Clone() ?? new(Shaders.Find(nameof(ShaderProgram.Sprite))!);
        set => own = value;
    }

    /// <summary>The axis-aligned bounding box in world space.</summary>
    public abstract RectF Bounds { get; }

    int IDrawEntry.SortingLayer => sortingLayer;

    /// <summary>Below an overlay canvas, effects are drawn with that canvas, except below a <see cref="FigureGraphic"/>, which draws them itself.</summary>
    bool IDrawEntry.IsOverlay
    {
        get
        {
            var t = Transform;
            while (t != null && t is not RectTransform) t = t.Parent;
            return Canvas.Above(t) is IDrawEntry { IsOverlay: true } && t!.Find<FigureGraphic>(Search.Parents) is null;
        }
    }

    RectF? IDrawEntry.WorldBounds => Bounds;
    int IDrawEntry.LayerMask => 1 << Owner.Layer;
    Vector3 IDrawEntry.SortingPosition => Transform.Position;
    void IDrawEntry.Draw(DrawList list) => Draw(list);

    private protected abstract void Draw(DrawList list);

    protected internal override void OnEnabled() => Drawing.Register(this);
    protected internal override void OnDisabled() => Drawing.Unregister(this);

    /// <summary>The world-space bounding box of a local rectangle.</summary>
    private protected RectF ToWorld(in RectF local) => Maths.BoxOf(local, Transform.LocalToWorld);
}
