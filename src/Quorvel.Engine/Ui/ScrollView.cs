using System.Numerics;

namespace Quorvel.Engine;

public enum ScrollMovement { Elastic, Clamped }

/// <summary>Moves a larger content under a window, as a finger or the wheel wants.</summary>
[UpdateOrder(-100)]
public class ScrollView : UiBehaviour, IInitializeDrag, IBeginDrag, IDrag, IEndDrag, IScrollHandler
{
    /// <summary>How unwillingly the content follows beyond its end.</summary>
    const float Stiffness = 0.55f;
    const float SecondsToReturn = 0.1f;

    /// <summary>What is left of the speed after a second.</summary>
    const float SpeedKept = 0.135f;

    /// <summary>Units, and units per second, that nobody sees.</summary>
    const float Unseen = 0.05f, Standstill = 1;

    // A list that moves its entries while the user drags moves these along, so that nothing jumps under the finger.
    bool isDragging;
    Vector2 dragStartPoint;

    Vector2 contentStart, lastPosition, told = new(float.NaN);

    [Authored] public RectTransform? Content { get; set; }

    /// <summary>The window; null: the own rectangle.</summary>
    [Authored] public RectTransform? Viewport { get; set; }
    [Authored] public bool Horizontal { get; set; } = true;
    [Authored] public bool Vertical { get; set; } = true;
    [Authored] public ScrollMovement Movement { get; set; }
    [Authored] public bool Inertia { get; set; } = true;

    /// <summary>Canvas units for one notch of the wheel.</summary>
    [Authored] public float ScrollSensitivity { get; set; } = 100;

    /// <summary>(0, 0) to (1, 1), whenever the content has moved.</summary>
    [Authored] public ActionList<Vector2> OnValueChanged { get; private set; } = new();

    /// <summary>Units per second.</summary>
    public Vector2 Velocity { get; set; }

    public bool IsDragging { get => isDragging; set => isDragging = value; }

    /// <summary>Where the finger was when the drag began, in the space of the window.</summary>
    public Vector2 DragStartPoint { get => dragStartPoint; set => dragStartPoint = value; }

    RectTransform Window => Viewport.Alive() ?? Rect;

    /// <summary>The content in the space of the window.</summary>
    RectF ContentBox => Maths.BoxOf(Content!.Rect, Content.LocalToWorld * Window.WorldToLocal);

    /// <summary>(0, 0): the lower-left corner of the content shows; (1, 1): the upper right one.</summary>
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

    /// <summary>How far the content would have to go back, once it has moved by <paramref name="move"/>.</summary>
    Vector2 WayBack(Vector2 move)
    {
        var (box, view) = (ContentBox, Window.Rect);
        return new(Along(0), Along(1));

        float Along(int axis)
        {
            float low = box.Min[axis] + move[axis], high = box.Max[axis] + move[axis], room = view.Size[axis] - box.Size[axis];
            if (room > 0)
            {
                // A small content has its place where its pivot says.
                low -= room * Content!.Pivot[axis];
                high += room * (1 - Content.Pivot[axis]);
            }
            if (low > view.Min[axis]) return view.Min[axis] - low;
            return high < view.Max[axis] ? view.Max[axis] - high : 0;
        }
    }

    /// <summary>Moves the content of a list that has changed beside what is seen: neither a drag nor its speed notices.</summary>
    public void MoveUnnoticed(Vector2 way)
    {
        Content!.AnchoredPosition += way;
        dragStartPoint -= way;
        lastPosition += way;
    }

    public virtual void OnInitializeDrag(PointerEvent e) => Velocity = default;

    public virtual void OnBeginDrag(PointerEvent e)
    {
        if (!IsActiveAndEnabled || !Content.IsAlive() || HandOn(e) || !TryGetPoint(e, out var point)) return;
        isDragging = true;
        dragStartPoint = point;
        contentStart = lastPosition = Content!.AnchoredPosition;
        Velocity = default;
    }

    /// <summary>A drag across the way of this view is meant for one around it, if there is one for that way.</summary>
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
        if (!isDragging || !Content.IsAlive() || !TryGetPoint(e, out var point)) return;
        var position = contentStart + point - dragStartPoint;
        var (back, view) = (WayBack(position - Content!.AnchoredPosition), Window.Rect.Size);
        position += back;
        if (Movement == ScrollMovement.Elastic) position -= new Vector2(Give(back.X, view.X), Give(back.Y, view.Y));
        MoveTo(position);

        static float Give(float beyond, float view) =>
            view <= 0 ? 0 : MathF.Sign(beyond) * view * (1 - 1 / (MathF.Abs(beyond) * Stiffness / view + 1));
    }

    public virtual void OnEndDrag(PointerEvent e) => isDragging = false;

    public virtual void OnScroll(PointerEvent e)
    {
        if (!Content.IsAlive()) return;
        // A wheel has one direction: it serves the one that the view has.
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
        // Lists move while the game is paused, too.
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
