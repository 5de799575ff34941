using System.Numerics;

namespace Quorvel.Engine;

/// <summary>Sends touch events to the objects on canvases.</summary>
public class PointerSystem : Component
{
    const float TrembleInInches = 0.04f;

    /// <summary>The longest time between the taps of a double tap, in seconds.</summary>
    const float DoubleTap = 0.3f;

    static readonly PointerSystem plain = new();
    static readonly List<PointerEvent> pointers = [];
    static readonly List<UiRaycaster> raycasters = [];

    [Authored] float dragThreshold;

    /// <summary>The active instance, or a default one if the game hasn't created any.</summary>
    public static PointerSystem Current { get => field.Alive() ?? plain; private set; } = plain;

    /// <summary>The movement in pixels at which a press becomes a drag. By default, this ignores the trembling of a finger.</summary>
    public float DragThreshold { get => dragThreshold > 0 ? dragThreshold : MathF.Floor(Screen.Dpi * TrembleInInches); set => dragThreshold = value; }

    /// <summary>The control pressed last.</summary>
    public static SceneObject? Selected { get; private set; }

    static PointerSystem()
    {
        Call<IPointerEnter>.On = static (h, e) => h.OnPointerEnter(e);
        Call<IPointerExit>.On = static (h, e) => h.OnPointerExit(e);
        Call<IPointerDown>.On = static (h, e) => h.OnPointerDown(e);
        Call<IPointerUp>.On = static (h, e) => h.OnPointerUp(e);
        Call<IPointerClick>.On = static (h, e) => h.OnPointerClick(e);
        Call<IInitializeDrag>.On = static (h, e) => h.OnInitializeDrag(e);
        Call<IBeginDrag>.On = static (h, e) => h.OnBeginDrag(e);
        Call<IDrag>.On = static (h, e) => h.OnDrag(e);
        Call<IEndDrag>.On = static (h, e) => h.OnEndDrag(e);
        Call<IDrop>.On = static (h, e) => h.OnDrop(e);
        Call<IScrollHandler>.On = static (h, e) => h.OnScroll(e);
        Call<IDeselect>.On = static (h, e) => h.OnDeselect(e);
    }

    /// <summary>Calls the handlers of one interface, so that the same generic code can send all events.</summary>
    static class Call<T> where T : class
    {
        internal static Action<T, PointerEvent> On = static (_, _) => throw new NotSupportedException($"{typeof(T).Name} is not a pointer event.");
    }

    protected internal override void OnEnabled() => Current = this;

    /// <summary>The nearest object with an active handler of this type: this one or one of its parents.</summary>
    public static SceneObject? HandlerOf<T>(SceneObject? from) where T : class
    {
        for (var o = from.Alive(); o != null; o = o.Transform.Parent?.Owner)
            foreach (var c in o.components)
                if (c is T && c.IsActiveAndEnabled) return o;
        return null;
    }

    /// <summary>Sends the event to the object that <see cref="HandlerOf{T}"/> finds, and returns that object.</summary>
    public static SceneObject? Execute<T>(SceneObject? from, PointerEvent e) where T : class
    {
        var target = HandlerOf<T>(from);
        Send<T>(target, e);
        return target;
    }

    static void Send<T>(SceneObject? to, PointerEvent e, bool evenInactive = false) where T : class
    {
        if (!to.IsAlive()) return;
        var components = to!.components;
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is not T handler || !(evenInactive || components[i].IsActiveAndEnabled)) continue;
            try { Call<T>.On(handler, e); }
            catch (Exception x) { Diagnostics.Exception(x, components[i]); }
        }
    }

    /// <summary>Finds all touchable graphics at the event's position, front to back.</summary>
    public static void RaycastAll(PointerEvent e, List<PointerHit> into) => RaycastAll(e.Position, into);

    internal static void RaycastAll(Vector2 point, List<PointerHit> into)
    {
        // An insertion sort, since the list is short and nearly sorted. Unlike the library's sort, it is stable.
        for (int i = 1; i < raycasters.Count; i++)
            for (int k = i; k > 0 && raycasters[k].IsInFrontOf(raycasters[k - 1]); k--) (raycasters[k], raycasters[k - 1]) = (raycasters[k - 1], raycasters[k]);
        foreach (var r in raycasters)
            if (!r.IsCoveredByOuter) r.Cast(point, into);
    }

    internal static void Add(UiRaycaster r) => raycasters.Insert(0, r);
    internal static void Remove(UiRaycaster r) => raycasters.Remove(r);

    /// <summary>Selects an object and notifies the one that was selected before.</summary>
    public static void Select(SceneObject? o, PointerEvent? e = null)
    {
        if (o == Selected) return;
        var old = Selected;
        Selected = o;
        Send<IDeselect>(old, e ?? new());
    }

    internal static void Step()
    {
        var fingers = TouchInput.Instance.Fingers;
        for (int i = 0; i < fingers.Count; i++)
        {
            var f = fingers[i];
            var e = PointerOf(f.Index);
            e.Delta = f.Down ? default : f.ScreenPosition - e.Position;
            e.Position = f.ScreenPosition;
            e.Hits.Clear();
            RaycastAll(e, e.Hits);
            var front = e.Hits.Count > 0 ? e.Hits[0].Object : null;

            // The game's world, which ignores touches that start over the UI, must not receive it either.
            if (f.Down && IsMeantForClosedView(e)) (front, f.StartedOverGui) = (null, true);

            DropInactive(e);
            Hover(e, front);
            if (f.Down) Press(e, front);
            else if (e.Delta != default) Move(e);
            if (f.Up) Release(e, front);
        }
        if (Input.WheelDelta != default) Scroll();
    }

    static PointerEvent PointerOf(int finger)
    {
        foreach (var p in pointers)
            if (p.PointerId == finger) return p;
        pointers.Add(new() { PointerId = finger });
        return pointers[^1];
    }

    static void DropInactive(PointerEvent e)
    {
        if (!IsActive(e.PressTarget)) e.PressTarget = null;
        if (!IsActive(e.ClickTarget)) e.ClickTarget = null;
        if (IsActive(e.DragTarget)) return;
        // Inactive objects are notified as well, or they would wait for the end of the drag for ever.
        if (e.IsDragging) Send<IEndDrag>(e.DragTarget, e, evenInactive: true);
        e.DragTarget = null;
        e.IsDragging = false;

        static bool IsActive(SceneObject? o) => o.Alive() is { ActiveInHierarchy: true };
    }

    static void Hover(PointerEvent e, SceneObject? front)
    {
        var (enters, exits) = (HandlerOf<IPointerEnter>(front), HandlerOf<IPointerExit>(front));
        // Most objects handle both. If two different ones do, the inner one counts.
        var now = enters == null || exits != null && exits.Transform.IsBelow(enters.Transform) ? exits : enters;
        if (now == e.HoverTarget) return;
        Send<IPointerExit>(e.HoverTarget, e);
        e.HoverTarget = now;
        Send<IPointerEnter>(now, e);
    }

    static void Press(PointerEvent e, SceneObject? front)
    {
        e.PressPosition = e.Position;
        e.DragThreshold = Current.DragThreshold;
        e.IsDragging = false;
        e.ClickTarget = HandlerOf<IPointerClick>(front);
        e.PressTarget = HandlerOf<IPointerDown>(front) ?? e.ClickTarget;
        e.DragTarget = HandlerOf<IDrag>(front);
        Select(HandlerOf<IDeselect>(front), e);
        Send<IPointerDown>(e.PressTarget, e);
        Send<IInitializeDrag>(e.DragTarget, e);
    }

    /// <summary>Whether this is the second tap of a double tap whose first one has closed a view. What was behind the view must not receive it.</summary>
    static bool IsMeantForClosedView(PointerEvent e) =>
        e.LastClick.View is { } view && !view.IsActiveAndEnabled && Time.UnscaledNow - e.LastClick.Time <= DoubleTap
        && Vector2.Distance(e.Position, e.PressPosition) < Current.DragThreshold;

    static void Move(PointerEvent e)
    {
        if (e.DragTarget == null) return;
        if (!e.IsDragging)
        {
            var way = e.Position - e.PressPosition;
            if (way.Length() < e.DragThreshold) return;
            e.IsDragging = true;
            (var step, e.Delta) = (e.Delta, way);
            Send<IBeginDrag>(e.DragTarget, e);
            e.Delta = step;
            if (e.PressTarget != e.DragTarget)
            {
                Send<IPointerUp>(e.PressTarget, e);
                e.PressTarget = e.ClickTarget = null;
            }
        }
        Send<IDrag>(e.DragTarget, e);
    }

    static void Release(PointerEvent e, SceneObject? front)
    {
        Send<IPointerUp>(e.PressTarget, e);
        if (e.ClickTarget != null && HandlerOf<IPointerClick>(front) == e.ClickTarget)
        {
            e.LastClick = (Time.UnscaledNow, Canvas.Above(e.ClickTarget.Transform)?.RootCanvas);
            Send<IPointerClick>(e.ClickTarget, e);
        }
        if (e.IsDragging)
        {
            Execute<IDrop>(front, e);
            Send<IEndDrag>(e.DragTarget, e, evenInactive: true);
        }
        Send<IPointerExit>(e.HoverTarget, e);
        e.PressTarget = e.ClickTarget = e.DragTarget = e.HoverTarget = null;
        e.IsDragging = false;
    }

    static void Scroll()
    {
        var e = PointerOf(0);
        (e.Position, e.ScrollDelta) = (Input.MousePosition, Input.WheelDelta);
        e.Hits.Clear();
        RaycastAll(e, e.Hits);
        if (e.Hits.Count > 0) Execute<IScrollHandler>(e.Hits[0].Object, e);
    }

    [OnEngineStart]
    internal static void Reset()
    {
        pointers.Clear();
        raycasters.Clear();
        Current = plain;
        Selected = null;
    }
}

/// <summary>Makes the canvas on its object touchable, with everything below it.</summary>
public sealed class UiRaycaster : UiBehaviour
{
    /// <summary>Whether a raycaster further up already handles this part of the canvas.</summary>
    internal bool IsCoveredByOuter => Transform.Parent is { } p && p.Owner.Find<UiRaycaster>(Search.Parents) is { Enabled: true };

    /// <summary>Finds the graphics at the event's position, front to back.</summary>
    public void Cast(PointerEvent e, List<PointerHit> into) => Cast(e.Position, into);

    internal void Cast(Vector2 point, List<PointerHit> into)
    {
        if (Canvas.Above(Transform) is not { IsActiveAndEnabled: true } canvas) return;
        int first = into.Count;
        canvas.Hit(Rect, point, into);
        into.Reverse(first, into.Count - first);
    }

    internal bool IsInFrontOf(UiRaycaster other) =>
        Canvas.Above(Transform) is { } a && Canvas.Above(other.Transform) is { } b && a != b && a.IsInFrontOf(b);

    protected internal override void OnEnabled() => PointerSystem.Add(this);
    protected internal override void OnDisabled() => PointerSystem.Remove(this);
}
