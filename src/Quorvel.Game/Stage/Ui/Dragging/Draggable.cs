using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>When a target reacts to a dragged element.</summary>
[Flags]
public enum DragTrigger
{
    None = 0,
    Hover = 1,
    Drop = 2,
}

/// <summary>An element that can be dragged across its canvas. It stays in place itself while a copy follows the finger. Derived classes define the effect.</summary>
public class Draggable : UiBehaviour, IBeginDrag, IDrag, IEndDrag
{
    [Authored] public bool Interactable { get; set; } = true;
    [Authored] public DragTrigger DragTrigger { get; set; }

    /// <summary>Follows the finger. If null, a copy of the element does.</summary>
    [Authored] Sprite? placeholder;
    [Authored] float dragScaleFactor = 1;

    /// <summary>Offset from the finger, in pixels, so that the finger does not cover the copy.</summary>
    [Authored] Vector2 dragPositionOffset;

    [Inject] readonly Container container = null!;

    /// <summary>Only the finger that started the drag can move or end it.</summary>
    int? currentPointerId;
    RectTransform dragHelper = null!;
    Canvas canvas = null!;

    protected virtual void OnDragStarted() { }

    /// <param name="position">In world space.</param>
    protected virtual void OnDragged(Vector3 position) { }
    protected virtual void OnDragEnded() { }

    /// <summary>Called when the element is dragged over a <see cref="HoverTarget"/>.</summary>
    protected internal virtual void Trigger() { }

    public void OnBeginDrag(PointerEvent e)
    {
        if (currentPointerId is not null || !Interactable)
            return;
        canvas = Find<Canvas>(Search.Parents)!;
        currentPointerId = e.PointerId;
        dragHelper = placeholder is null ? CopyItself() : Depict(placeholder);
        dragHelper.LocalScale *= dragScaleFactor;
        // Raycasts have to reach the targets below the copy.
        (dragHelper.Owner.Get<CanvasGroup>() ?? dragHelper.Owner.Add<CanvasGroup>()).BlocksRaycasts = false;
        Follow(e);
        OnDragStarted();
    }

    public void OnDrag(PointerEvent e)
    {
        if (e.PointerId == currentPointerId)
            Follow(e);
    }

    public void OnEndDrag(PointerEvent e)
    {
        if (e.PointerId == currentPointerId)
            LetGo();
    }

    /// <summary>Also ends the drag if the element disappears during it.</summary>
    protected override void OnDisabled() => LetGo();

    void LetGo()
    {
        if (currentPointerId is null)
            return;
        currentPointerId = null;
        Destroy(dragHelper.Owner);
        OnDragEnded();
    }

    RectTransform CopyItself()
    {
        var copy = container.Instantiate(Owner, canvas.Transform).Rect!;
        DestroyNow(copy.Owner.Get<Draggable>());
        copy.AnchorMin = copy.AnchorMax = copy.Pivot = new(0.5f);
        copy.SizeDelta = Rect.Size;
        return copy;
    }

    RectTransform Depict(Sprite sprite)
    {
        var picture = new SceneObject(nameof(dragHelper), asRect: true);
        picture.Transform.SetParent(canvas.Transform, false);
        var image = picture.Add<Image>();
        image.Sprite = sprite;
        image.SetNativeSize();
        return picture.Rect!;
    }

    void Follow(PointerEvent e)
    {
        if (!canvas.TryGetWorldPoint(e.Position + dragPositionOffset, out var point))
            return;
        dragHelper.Position = point;
        OnDragged(point);
    }
}
