using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Where a dragged thing has an effect.</summary>
[Flags]
public enum DragTrigger
{
    None = 0,
    Hover = 1,
    Drop = 2,
}

/// <summary>Can be carried over its canvas. The thing itself stays in its place; heirs say what comes of it.</summary>
public class Draggable : UiBehaviour, IBeginDrag, IDrag, IEndDrag
{
    [Authored] public bool Interactable { get; set; } = true;
    [Authored] public DragTrigger DragTrigger { get; set; }

    /// <summary>Follows the finger; without one a copy of the thing does.</summary>
    [Authored] Sprite? placeholder;
    [Authored] float dragScaleFactor = 1;

    /// <summary>Pixels from the finger, which would hide it.</summary>
    [Authored] Vector2 dragPositionOffset;

    [Inject] readonly Container container = null!;

    /// <summary>A second finger must not take it away from the first.</summary>
    int? currentPointerId;
    RectTransform dragHelper = null!;
    Canvas canvas = null!;

    protected virtual void OnDragStarted() { }

    /// <param name="position">In the world.</param>
    protected virtual void OnDragged(Vector3 position) { }
    protected virtual void OnDragEnded() { }

    /// <summary>The dragged thing has come over a place that waits for such things.</summary>
    protected internal virtual void Trigger() { }

    public void OnBeginDrag(PointerEvent e)
    {
        if (currentPointerId is not null || !Interactable)
            return;
        canvas = Find<Canvas>(Search.Parents)!;
        currentPointerId = e.PointerId;
        dragHelper = placeholder is null ? CopyItself() : Depict(placeholder);
        dragHelper.LocalScale *= dragScaleFactor;
        // What lies below it is what the finger looks for.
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

    /// <summary>Also when the thing goes away under the finger.</summary>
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
