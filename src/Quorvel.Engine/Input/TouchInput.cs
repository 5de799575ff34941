using System.Numerics;

namespace Quorvel.Engine;

/// <summary>A finger on the screen, tracked from the touch to the frame in which it is lifted. The next touch of the same finger reuses the object.</summary>
public sealed class Finger(int index)
{
    public int Index { get; } = index;
    public Vector2 ScreenPosition { get; set; }
    public Vector2 StartScreenPosition { get; set; }

    /// <summary>The movement in this frame.</summary>
    public Vector2 ScreenDelta { get; set; }

    /// <summary>The movement since it touched the screen.</summary>
    public Vector2 SwipeScreenDelta => ScreenPosition - StartScreenPosition;

    /// <summary>Unscaled seconds since it touched the screen.</summary>
    public float Age { get; set; }
    public float Pressure { get; set; }

    /// <summary>True in the frame in which it touched the screen.</summary>
    public bool Down { get; set; }

    /// <summary>True in the frame in which it was lifted.</summary>
    public bool Up { get; set; }

    /// <summary>Whether it is on the screen.</summary>
    public bool Set { get; set; }

    public bool Tap { get; set; }
    public int TapCount { get; set; }
    public bool Swipe { get; set; }

    /// <summary>Whether it has been held for too long to be a tap.</summary>
    public bool Old { get; set; }
    public bool StartedOverGui { get; set; }
    public bool StartedOverWorldSpaceGui { get; set; }
    public bool LongPress { get; set; }
    public bool EligibleForLongPress { get; set; }

    internal bool WasOld;
    internal double LiftedAt = double.NegativeInfinity;
}

/// <summary>Tracks fingers, and distinguishes taps from swipes. The game derives from it to recognise more.</summary>
public class TouchInput : Component, IDrawEntry
{
    static readonly TouchInput plain = new();

    readonly List<Finger> fingers = [], known = [];
    readonly List<PointerHit> hits = [];
    readonly MeshBuffer marks = new();
    Sprite? fingerTexture;

    /// <summary>The active instance, or a default one if the game hasn't created any.</summary>
    public static TouchInput Instance { get => field.Alive() ?? plain; private set; } = plain;

    /// <summary>If false, only the first finger is tracked.</summary>
    public static bool MultiTouchEnabled { get; set; } = true;

    public static event Action<Finger>? FingerDown, FingerTap, FingerSwipe, FingerOld, FingerUp;

    /// <summary>The maximum duration of taps and swipes in seconds.</summary>
    [Authored] public float TapThreshold { get; set; } = 0.2f;

    /// <summary>The minimum length of a swipe, in pixels times <see cref="ScalingFactor"/>.</summary>
    [Authored] public float SwipeThreshold { get; set; } = 50;

    /// <summary>The layers whose graphics count for <see cref="Finger.StartedOverGui"/>.</summary>
    [Authored] public LayerMask GuiLayers { get; set; } = 1 << 5;

    /// <summary>Converts distances in pixels into a unit that doesn't depend on the resolution.</summary>
    public static float ScalingFactor => 200 / Screen.Dpi;

    /// <summary>Shown under every finger, for recordings. Null shows nothing.</summary>
    public Sprite? FingerTexture
    {
        get => fingerTexture;
        set
        {
            if (fingerTexture == null && value != null && IsActiveAndEnabled) Drawing.Register(this);
            if (fingerTexture != null && value == null) Drawing.Unregister(this);
            fingerTexture = value;
        }
    }

    /// <summary>The fingers on the screen, and those lifted in this frame.</summary>
    public IReadOnlyList<Finger> Fingers => fingers;

    public static void GetFingers(List<Finger> into, bool ignoreStartedOverUi = true)
    {
        into.Clear();
        foreach (var f in Instance.fingers)
            if (!ignoreStartedOverUi || !f.StartedOverGui) into.Add(f);
    }

    /// <summary>Finds the graphics of these layers at a point, front to back.</summary>
    public static void RaycastUi(Vector2 screenPoint, int mask, List<PointerHit> into)
    {
        into.Clear();
        PointerSystem.RaycastAll(screenPoint, into);
        for (int i = into.Count - 1; i >= 0; i--)
            if ((1 << into[i].Object.Layer & mask) == 0) into.RemoveAt(i);
    }

    /// <summary>Called when a finger has touched the screen.</summary>
    protected virtual void AddFinger(int index, Vector2 position, float pressure, bool set)
    {
        var f = Find(known, index);
        if (f == null) known.Add(f = new(index));
        if (Time.UnscaledNow - f.LiftedAt > TapThreshold) f.TapCount = 0;
        f.ScreenPosition = f.StartScreenPosition = position;
        f.ScreenDelta = default;
        f.Age = 0;
        f.Pressure = pressure;
        f.Set = set;
        f.Down = true;
        f.Up = f.Tap = f.Swipe = f.Old = f.WasOld = f.LongPress = f.EligibleForLongPress = f.StartedOverWorldSpaceGui = false;
        f.StartedOverGui = IsOverUi(position);
        fingers.Add(f);
    }

    bool IsOverUi(Vector2 position)
    {
        RaycastUi(position, GuiLayers, hits);
        return hits.Count > 0;
    }

    /// <summary>Determines what each finger did in this frame: whether it was a tap or a swipe, or has become old.</summary>
    protected virtual void EndFingers()
    {
        foreach (var f in fingers)
        {
            if (f.Up)
            {
                bool quick = f.Age <= TapThreshold, wandered = f.SwipeScreenDelta.Length() * ScalingFactor >= SwipeThreshold;
                f.Tap = quick && !wandered;
                f.Swipe = quick && wandered;
                f.TapCount = f.Tap ? f.TapCount + 1 : 0;
            }
            else if (!f.Down)
            {
                f.Age += Time.UnscaledDelta;
                f.Old |= f.Age > TapThreshold;
            }
        }
    }

    static Finger? Find(List<Finger> fingers, int index)
    {
        foreach (var f in fingers)
            if (f.Index == index) return f;
        return null;
    }

    internal static void StepFingers()
    {
        var touch = Instance;
        for (int i = touch.fingers.Count - 1; i >= 0; i--)
        {
            var f = touch.fingers[i];
            if (f.Up) touch.fingers.RemoveAt(i);
            f.Down = f.Up = f.Tap = f.Swipe = false;
            f.ScreenDelta = default;
        }
        Input.Dispatch(touch);
        touch.EndFingers();
    }

    /// <summary>
    /// Returns false if the event has to wait for the next frame. However quick a finger is, each press is visible for a frame
    /// before it moves or is lifted, and each release before the next press.
    /// </summary>
    internal bool Take(in InputEvent e)
    {
        int index = e.Code;
        var f = Find(fingers, index);
        if (f is { Down: true } || f is { Up: true } && e.Kind == InputKind.FingerDown) return false;
        if (e.Kind == InputKind.FingerDown)
        {
            if (f == null && (MultiTouchEnabled || fingers.Count == 0)) AddFinger(index, e.Point, e.Pressure, true);
            return true;
        }
        if (f is not { Set: true }) return true;
        f.ScreenDelta += e.Point - f.ScreenPosition;
        f.ScreenPosition = e.Point;
        if (e.Kind == InputKind.FingerUp) Lift(f);
        return true;
    }

    static void Lift(Finger f)
    {
        f.Up = true;
        f.Set = false;
        f.LiftedAt = Time.UnscaledNow;
    }

    internal void LiftAll()
    {
        foreach (var f in fingers)
            if (f.Set) Lift(f);
    }

    internal static void SendEvents()
    {
        var fingers = Instance.fingers;
        for (int i = 0; i < fingers.Count; i++)
        {
            var f = fingers[i];
            if (f.Down) FingerDown.CallEach(f);
            if (f.Tap) FingerTap.CallEach(f);
            if (f.Swipe) FingerSwipe.CallEach(f);
            if (f.Old && !f.WasOld) { f.WasOld = true; FingerOld.CallEach(f); }
            if (f.Up) FingerUp.CallEach(f);
        }
    }

    protected internal override void OnEnabled()
    {
        Instance = this;
        if (fingerTexture != null) Drawing.Register(this);
    }

    protected internal override void OnDisabled()
    {
        if (fingerTexture != null) Drawing.Unregister(this);
    }

    int IDrawEntry.SortingLayer => int.MaxValue;
    int IDrawEntry.SortingOrder => 0;
    int IDrawEntry.LayerMask => 0;
    Vector3 IDrawEntry.SortingPosition => default;
    bool IDrawEntry.IsOverlay => true;
    RectF? IDrawEntry.WorldBounds => null;

    void IDrawEntry.Draw(DrawList list)
    {
        marks.Clear();
        foreach (var f in fingers)
        {
            if (f.Up) continue;
            var corner = f.ScreenPosition - fingerTexture!.Size / 2;
            marks.AddQuad(new(corner.X, corner.Y, fingerTexture.Size.X, fingerTexture.Size.Y), fingerTexture.Uv, Color.White);
        }
        list.Add(marks, fingerTexture!.Texture, Matrix4x4.Identity, Color.White);
    }

    [OnEngineStart]
    internal static void Reset()
    {
        Instance = plain;
        plain.fingers.Clear();
        plain.known.Clear();
        MultiTouchEnabled = true;
        FingerDown = FingerTap = FingerSwipe = FingerOld = FingerUp = null;
    }
}
