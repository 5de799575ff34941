using System.Numerics;

namespace Quorvel.Engine;

/// <summary>Modifies the material of a graphic on the same object.</summary>
public interface IMaterialModifier { Material Modify(Material material); }

/// <summary>Modifies the mesh of a graphic on the same object, each time it has been rebuilt.</summary>
public interface IMeshModifier { void Modify(MeshBuffer mesh); }

/// <summary>Something drawn on a canvas. Its mesh is cached until something about it changes.</summary>
public abstract class Graphic : UiBehaviour
{
    readonly MeshBuffer mesh = new();
    Color color = Color.White;
    [Authored] Material? material;
    Material? forDrawing;
    RectF builtFor;
    bool meshDirty = true, materialDirty = true;
    int structure = -1;
    Canvas? canvas;

    [Authored] public Color Color
    {
        get => color;
        set
        {
            if (color == value) return;
            var old = color;
            color = value;
            OnColorChanged(old);
        }
    }

    /// <summary>Shared with other graphics: to change its values, set a <see cref="Engine.Material.Clone"/> first.</summary>
    public Material Material
    {
        get => material ?? DefaultMaterial;
        set { material = value; materialDirty = true; }
    }

    /// <summary>The colour by which a control shows its state, multiplied with the graphic's own.</summary>
    internal Color Tint { get; set; } = Color.White;

    [Authored] public bool RaycastTarget { get; set; } = true;

    /// <summary>The insets of the touch area: left, top, right, bottom. Negative values extend it.</summary>
    [Authored] public Vector4 RaycastPadding { get; set; }

    public Canvas? Canvas
    {
        get
        {
            if (structure != Canvas.Structure) (canvas, structure) = (Canvas.Above(Transform), Canvas.Structure);
            return canvas;
        }
    }

    static Material DefaultMaterial => Shaders.Shared("UI/Default") ?? Shaders.Shared("Sprite")!;

    /// <summary>The material after all modifiers on the same object. Null selects the default drawing, which most graphics use.</summary>
    internal Material? ModifiedMaterial
    {
        get
        {
            if (!materialDirty) return forDrawing;
            materialDirty = false;
            forDrawing = material;
            foreach (var c in Owner.components)
                if (c is IMaterialModifier m && c.IsActiveAndEnabled) forDrawing = m.Modify(forDrawing ?? DefaultMaterial);
            return forDrawing;
        }
    }

    /// <summary>Rebuilds the mesh and the material before the next draw.</summary>
    public void MarkDirty() => meshDirty = materialDirty = true;

    /// <summary>Rebuilds only the mesh, which is enough for most changes.</summary>
    protected void MarkMeshDirty() => meshDirty = true;

    /// <summary>The texture that the mesh's texture coordinates refer to.</summary>
    protected virtual Texture MainTexture => Texture.White;

    /// <summary>Fills the empty buffer, in the rectangle's coordinates. The graphic's colour is applied when it is drawn.</summary>
    protected virtual void BuildMesh(MeshBuffer b) => b.AddQuad(Rect.Rect, new(0, 0, 1, 1), Color.White);

    private protected virtual void OnColorChanged(Color old) { }

    internal virtual void Draw(DrawList list, float alpha)
    {
        var c = color * Tint;
        if (c.A * alpha <= 0) return;
        UpdateMesh();
        if (mesh.Triangles.Count > 0) list.Add(mesh, MainTexture, Transform.LocalToWorld, c.WithAlpha(c.A * alpha), default, ModifiedMaterial);
    }

    private protected void UpdateMesh()
    {
        var rect = Owner.Rect?.Rect ?? default;
        if (!meshDirty && rect == builtFor) return;
        meshDirty = false;
        builtFor = rect;
        RebuildMesh();
    }

    private protected virtual void RebuildMesh()
    {
        mesh.Clear();
        BuildMesh(mesh);
        Modify(mesh);
    }

    private protected void Modify(MeshBuffer b)
    {
        foreach (var c in Owner.components)
            if (c is IMeshModifier m && c.IsActiveAndEnabled) m.Modify(b);
    }

    internal bool Covers(Vector3 worldPoint)
    {
        var at = Transform.InverseTransformPoint(worldPoint);
        var (r, p) = (Rect.Rect, RaycastPadding);
        return at.X >= r.X + p.X && at.Y >= r.Y + p.W && at.X < r.XMax - p.Z && at.Y < r.YMax - p.Y;
    }

    protected internal override void OnEnabled()
    {
        MarkDirty();
        TellAround();
    }

    protected internal override void OnDisabled() => TellAround();

    void TellAround()
    {
        if (Owner.Rect is not { } r) return;
        Canvas.OrderChanged(r);
        Layout.MarkDirty(r);
    }
}

/// <summary>An invisible touch target.</summary>
public sealed class EmptyGraphic : Graphic
{
    internal override void Draw(DrawList list, float alpha) { }
}
