using System.Numerics;

namespace Quorvel.Engine;

public enum ScrollMovement { Elastic, Clamped }

/// <summary>Scrolls its content inside a window, by dragging or with the wheel.</summary>
[UpdateOrder(-100)]
public class ScrollView : UiBehaviour, IInitializeDrag, IBeginDrag, IDrag, IEndDrag, IScrollHandler
{
    /// <summary>The fraction of a drag that the content still follows just beyond its end; it decreases further out.</summary>
    const float Stiffness = 0.55f;
    const float SecondsToReturn = 0.1f;

    /// <summary>The fraction of the speed that is left after a second.</summary>
    const float SpeedKept = 0.135f;

    /// <summary>A distance in units that is too small to see, and a speed in units per second that counts as a standstill.</summary>
    const float Unseen = 0.05f, Standstill = 1;

    // Lists that move their entries during a drag adjust these two fields as well, so that the content doesn't jump.
    bool isDragging;
    Vector2 dragStartPoint;

    /// <summary>The finger that drags the content. Others are ignored meanwhile.</summary>
    int finger;

    Vector2 contentStart, lastPosition, told = new(float.NaN);

    [Authored] public RectTransform? Content { get; set; }

    /// <summary>The visible area; by default this object's own rectangle.</summary>
    [Authored] public RectTransform? Viewport { get; set; }
    [Authored] public bool Horizontal { get; set; } = true;
    [Authored] public bool Vertical { get; set; } = true;
    [Authored] public ScrollMovement Movement { get; set; }
    [Authored] public bool Inertia { get; set; } = true;

    /// <summary>Canvas units per notch of the wheel.</summary>
    [Authored] public float ScrollSensitivity { get; set; } = 100;

    /// <summary>Raised with <see cref="NormalizedPosition"/> when the content has moved.</summary>
    [Authored] public ActionList<Vector2> OnValueChanged { get; private set; } = new();

    /// <summary>Units per second.</summary>
    public Vector2 Velocity { get; set; }

    public bool IsDragging { get => isDragging; set => isDragging = value; }

    /// <summary>Where the drag began, in the window's coordinates.</summary>
    public Vector2 DragStartPoint { get => dragStartPoint; set => dragStartPoint = value; }

    RectTransform Window => Viewport.Alive() ?? Rect;

    /// <summary>The content's bounds in the window's coordinates.</summary>
    RectF ContentBox => Maths.BoxOf(Content!.Rect, Content.LocalToWorld * Window.WorldToLocal);

    /// <summary>(0, 0) shows the content's lower-left corner, (1, 1) its upper-right one.</summary>
    public Vector2 NormalizedPosition
    {
        get
        {
            if (!Content.IsAlive()) return default;
            var (box, view) = (ContentBox, Window.Rect);
            return new(Along(0), Along(1));

            float Along(int axis)
            {
                float hidden = box.Size[axis] - view.Size[axis], before = view.Min[axis] - box.Min[axis];
                return hidden > Unseen ? before / hidden : before > 0 ? 1 : 0;
            }
        }
        set
        {
            if (!Content.IsAlive()) return;
            var (box, view) = (ContentBox, Window.Rect);
            var hidden = Vector2.Max(box.Size - view.Size, default);
            Velocity = default;
            MoveTo(Content!.AnchoredPosition + view.Min - value * hidden - box.Min);
        }
    }

    void MoveTo(Vector2 position)
    {
        var now = Content!.AnchoredPosition;
        Content.AnchoredPosition = new(Horizontal ? position.X : now.X, Vertical ? position.Y : now.Y);
    }

    /// <summary>The movement that would bring the content back within its limits after it has moved by <paramref name="move"/>.</summary>
    Vector2 WayBack(Vector2 move)
    {
        var (box, view) = (ContentBox, Window.Rect);
        return new(Along(0), Along(1));

        float Along(int axis)
        {
            float low = box.Min[axis] + move[axis], high = box.Max[axis] + move[axis], room = view.Size[axis] - box.Size[axis];
            if (room > 0)
            {
                // Content smaller than the window is aligned by its pivot.
                low -= room * Content!.Pivot[axis];
                high += room * (1 - Content.Pivot[axis]);
            }
            if (low > view.Min[axis]) return view.Min[axis] - low;
            return high < view.Max[axis] ? view.Max[axis] - high : 0;
        }
    }

    /// <summary>Moves the content of a list that has changed outside the visible area, without affecting a drag or the velocity.</summary>
    public void MoveUnnoticed(Vector2 way)
    {
        Content!.AnchoredPosition += way;
        dragStartPoint -= way;
        lastPosition += way;
    }

    public virtual void OnInitializeDrag(PointerEvent e) => Velocity = default;

    public virtual void OnBeginDrag(PointerEvent e)
    {
        if (!IsActiveAndEnabled || !Content.IsAlive() || isDragging && e.PointerId != finger || HandOn(e) || !TryGetPoint(e, out var point)) return;
        (isDragging, finger) = (true, e.PointerId);
        dragStartPoint = point;
        contentStart = lastPosition = Content!.AnchoredPosition;
        Velocity = default;
    }

    /// <summary>Passes a drag across this view's direction on to the nearest enclosing view that scrolls that way, if there is one.</summary>
    bool HandOn(PointerEvent e)
    {
        bool isSideways = MathF.Abs(e.Delta.X) > MathF.Abs(e.Delta.Y);
        var view = this;
        while (!(isSideways ? view.Horizontal : view.Vertical))
            if (view.Transform.Parent?.Owner.Find<ScrollView>(Search.Parents) is { } outer) view = outer;
            else return false;
        if (view == this) return false;
        e.DragTarget = PointerSystem.Execute<IBeginDrag>(view.Owner, e);
        return true;
    }

    public virtual void OnDrag(PointerEvent e)
    {
        if (!isDragging || e.PointerId != finger || !Content.IsAlive() || !TryGetPoint(e, out var point)) return;
        var position = contentStart + point - dragStartPoint;
        var (back, view) = (WayBack(position - Content!.AnchoredPosition), Window.Rect.Size);
        position += back;
        if (Movement == ScrollMovement.Elastic) position -= new Vector2(Give(back.X, view.X), Give(back.Y, view.Y));
        MoveTo(position);

        static float Give(float beyond, float view) =>
            view <= 0 ? 0 : MathF.Sign(beyond) * view * (1 - 1 / (MathF.Abs(beyond) * Stiffness / view + 1));
    }

    public virtual void OnEndDrag(PointerEvent e)
    {
        if (e.PointerId == finger) isDragging = false;
    }

    public virtual void OnScroll(PointerEvent e)
    {
        if (!Content.IsAlive()) return;
        // An ordinary wheel only scrolls vertically, so it also drives views that are only horizontal.
        var notches = !Vertical && e.ScrollDelta.X == 0 ? new(-e.ScrollDelta.Y, 0) : e.ScrollDelta;
        var move = new Vector2(notches.X, -notches.Y) * ScrollSensitivity;
        MoveTo(Content!.AnchoredPosition + move + WayBack(move));
    }

    bool TryGetPoint(PointerEvent e, out Vector2 point)
    {
        point = default;
        if (Canvas.Above(Transform) is not { } canvas || !canvas.TryGetWorldPoint(e.Position, out var world)) return false;
        var p = Window.InverseTransformPoint(world);
        point = new(p.X, p.Y);
        return true;
    }

    protected internal override void OnLateUpdate(float _)
    {
        if (!Content.IsAlive()) return;
        // Unscaled, because lists also scroll while the game is paused.
        float dt = Time.UnscaledDelta;
        if (dt > 0 && isDragging && Inertia) Velocity = Vector2.Lerp(Velocity, (Content!.AnchoredPosition - lastPosition) / dt, Math.Min(1, dt * 10));
        else if (dt > 0 && !isDragging) Glide(dt);
        lastPosition = Content!.AnchoredPosition;

        var at = NormalizedPosition;
        if (at == told) return;
        bool first = float.IsNaN(told.X);
        told = at;
        if (!first) OnValueChanged.Invoke(at);
    }

    void Glide(float dt)
    {
        var back = WayBack(default);
        if (back == default && Velocity == default) return;
        var (position, velocity) = (Content!.AnchoredPosition, Velocity);
        for (int axis = 0; axis < 2; axis++)
        {
            float speed = velocity[axis];
            if (back[axis] != 0 && Movement == ScrollMovement.Elastic)
            {
                float end = position[axis] + back[axis];
                position[axis] = Maths.Settle(position[axis], end, ref speed, SecondsToReturn, dt);
                if (MathF.Abs(end - position[axis]) < Unseen) (position[axis], speed) = (end, 0);
            }
            else
            {
                speed = Inertia ? speed * MathF.Pow(SpeedKept, dt) : 0;
                if (MathF.Abs(speed) < Standstill) speed = 0;
                position[axis] += speed * dt;
            }
            velocity[axis] = speed;
        }
        Velocity = velocity;
        if (Movement == ScrollMovement.Clamped) position += WayBack(position - Content.AnchoredPosition);
        MoveTo(position);
    }

    protected internal override void OnDisabled()
    {
        isDragging = false;
        Velocity = default;
    }
}
