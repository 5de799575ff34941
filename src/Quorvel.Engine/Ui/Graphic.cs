using System.Numerics;

namespace Quorvel.Engine;

/// <summary>Changes with what a graphic on the same object is drawn.</summary>
public interface IMaterialModifier { Material Modify(Material material); }

/// <summary>Changes the corners and colours of a graphic on the same object, whenever it has made them anew.</summary>
public interface IMeshModifier { void Modify(MeshBuffer mesh); }

/// <summary>A picture on a canvas. Its mesh is kept until something about it changes.</summary>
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

    /// <summary>Shared: whoever wants values of its own sets a <see cref="Engine.Material.Clone"/>.</summary>
    public Material Material
    {
        get => material ?? DefaultMaterial;
        set { material = value; materialDirty = true; }
    }

    /// <summary>What a control shows by colour comes on top of the graphic's own.</summary>
    internal Color Tint { get; set; } = Color.White;

    [Authored] public bool RaycastTarget { get; set; } = true;

    /// <summary>Left, top, right, bottom: how far inside the rectangle touches begin. Negative for more than the rectangle.</summary>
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

    /// <summary>The material after what the components beside it made of it. Null stands for the plain way of drawing, which most graphics take.</summary>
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

    /// <summary>Makes mesh and material anew before the next drawing.</summary>
    public void MarkDirty() => meshDirty = materialDirty = true;

    /// <summary>Only the mesh, as most changes want it.</summary>
    protected void MarkMeshDirty() => meshDirty = true;

    /// <summary>The picture whose parts the texture coordinates of the mesh name.</summary>
    protected virtual Texture MainTexture => Texture.White;

    /// <summary>Fills the empty buffer, in the space of the rectangle. The colour of the graphic comes on top when it is drawn.</summary>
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

/// <summary>Draws nothing and catches fingers.</summary>
public sealed class EmptyGraphic : Graphic
{
    internal override void Draw(DrawList list, float alpha) { }
}
