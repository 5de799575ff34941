using System.Numerics;

namespace Quorvel.Engine;

public interface IPointerEnter { void OnPointerEnter(PointerEvent e); }
public interface IPointerExit { void OnPointerExit(PointerEvent e); }
public interface IPointerDown { void OnPointerDown(PointerEvent e); }
public interface IPointerUp { void OnPointerUp(PointerEvent e); }
public interface IPointerClick { void OnPointerClick(PointerEvent e); }

/// <summary>Receives presses that may become a drag.</summary>
public interface IInitializeDrag { void OnInitializeDrag(PointerEvent e); }
public interface IBeginDrag { void OnBeginDrag(PointerEvent e); }
public interface IDrag { void OnDrag(PointerEvent e); }
public interface IEndDrag { void OnEndDrag(PointerEvent e); }

/// <summary>Receives the object that was dragged here and released.</summary>
public interface IDrop { void OnDrop(PointerEvent e); }
public interface IScrollHandler { void OnScroll(PointerEvent e); }

/// <summary>Called when another object is selected. The last pressed object with this handler is the selected one.</summary>
public interface IDeselect { void OnDeselect(PointerEvent e); }

/// <summary>A graphic under a finger.</summary>
public readonly record struct PointerHit(Graphic Graphic, Canvas Canvas)
{
    public SceneObject Object => Graphic.Owner;
}

/// <summary>The state of a finger on the screen. The same object is used from the press to the release.</summary>
public sealed class PointerEvent
{
    /// <summary>The finger's index.</summary>
    public int PointerId { get; init; }
    public Vector2 Position { get; set; }
    public Vector2 PressPosition { get; set; }

    /// <summary>The movement in this frame. When a drag begins, the movement since the press.</summary>
    public Vector2 Delta { get; set; }

    /// <summary>The notches that the wheel turned.</summary>
    public Vector2 ScrollDelta { get; set; }

    /// <summary>The movement in pixels at which this press becomes a drag. <see cref="IInitializeDrag"/> may change it.</summary>
    public float DragThreshold { get; set; }
    public bool IsDragging { get; internal set; }

    /// <summary>When and in which view this finger last clicked something.</summary>
    internal (double Time, Canvas? View) LastClick;

    public SceneObject? PressTarget { get; internal set; }

    /// <summary>The object that receives the drag. Handlers may pass it on to another object.</summary>
    public SceneObject? DragTarget { get; set; }

    /// <summary>The graphics under the finger, front to back.</summary>
    public List<PointerHit> Hits { get; } = [];

    internal SceneObject? ClickTarget, HoverTarget;
}
