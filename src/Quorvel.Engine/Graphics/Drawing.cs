using System.Numerics;

namespace Quorvel.Engine;

/// <summary>What a camera sorts: a world renderer, or a whole canvas with its graphics in hierarchy order.</summary>
public interface IDrawEntry
{
    int SortingLayer { get; }
    int SortingOrder { get; }

    /// <summary>Layers of the objects it draws, as a mask: a camera shows only its own.</summary>
    int LayerMask { get; }
    Vector3 SortingPosition { get; }

    /// <summary>World box, to leave out what the camera does not see; null: always drawn.</summary>
    RectF? WorldBounds { get; }

    void Draw(DrawList list);
}

/// <summary>The sorted pictures of one camera in one frame. Consecutive ones with the same page, program and clip are one call.</summary>
public sealed class DrawList
{
    /// <summary>One picture as a quad, the fast way: figures, icons, letters.</summary>
    public void Add(Sprite sprite, in Matrix4x4 toWorld, in Color color, Effects effects = default, Material? material = null) { }

    /// <summary>Any mesh.</summary>
    public void Add(MeshBuffer mesh, Texture texture, in Matrix4x4 toWorld, in Color color, Effects effects = default, Material? material = null) { }

    /// <summary>Clips what follows to a world rectangle, cut with the clips around it.</summary>
    public void PushClip(in RectF world) { }
    public void PopClip() { }
}

/// <summary>Collects the entries of all cameras and hands them to the GPU.</summary>
static class Drawing
{
    internal static void Register(IDrawEntry entry) { }
    internal static void Unregister(IDrawEntry entry) { }
    internal static void DrawFrame() { }
}

/// <summary>How something is drawn: a program of the closed set, and its values by name.</summary>
public sealed class Material : EngineObject;
