using System.Numerics;

namespace Quorvel.Engine;

public interface IPointerEnter { void OnPointerEnter(PointerEvent e); }
public interface IPointerExit { void OnPointerExit(PointerEvent e); }
public interface IPointerDown { void OnPointerDown(PointerEvent e); }
public interface IPointerUp { void OnPointerUp(PointerEvent e); }
public interface IPointerClick { void OnPointerClick(PointerEvent e); }

/// <summary>A press that may become a drag.</summary>
public interface IInitializeDrag { void OnInitializeDrag(PointerEvent e); }
public interface IBeginDrag { void OnBeginDrag(PointerEvent e); }
public interface IDrag { void OnDrag(PointerEvent e); }
public interface IEndDrag { void OnEndDrag(PointerEvent e); }

/// <summary>Something that was dragged has been let go here.</summary>
public interface IDrop { void OnDrop(PointerEvent e); }
public interface IScrollHandler { void OnScroll(PointerEvent e); }

/// <summary>Whoever was pressed last is selected, until something else is pressed.</summary>
public interface IDeselect { void OnDeselect(PointerEvent e); }

/// <summary>A graphic under a finger.</summary>
public readonly record struct PointerHit(Graphic Graphic, Canvas Canvas)
{
    public SceneObject Object => Graphic.Owner;
}

/// <summary>One finger on its way over the screen. The same object from the press to the release.</summary>
public sealed class PointerEvent
{
    /// <summary>The finger's index.</summary>
    public int PointerId { get; init; }
    public Vector2 Position { get; set; }
    public Vector2 PressPosition { get; set; }

    /// <summary>This frame's way; when a drag begins, the whole way since the press.</summary>
    public Vector2 Delta { get; set; }

    /// <summary>Notches of the wheel.</summary>
    public Vector2 ScrollDelta { get; set; }
    public bool IsDragging { get; internal set; }
    public SceneObject? PressTarget { get; internal set; }

    /// <summary>Who gets the drag: a handler may hand it on to another object.</summary>
    public SceneObject? DragTarget { get; set; }

    /// <summary>What lies under the finger, front first.</summary>
    public List<PointerHit> Hits { get; } = [];

    internal SceneObject? ClickTarget, HoverTarget;
}
