using System.Numerics;

namespace Quorvel.Engine;

/// <summary>One finger on the screen. It lives from the touch to the frame in which it is lifted; taps that follow quickly use it again.</summary>
public sealed class Finger(int index)
{
    public int Index { get; } = index;
    public Vector2 ScreenPosition { get; set; }
    public Vector2 StartScreenPosition { get; set; }

    /// <summary>This frame's way.</summary>
    public Vector2 ScreenDelta { get; set; }

    /// <summary>The way since it went down.</summary>
    public Vector2 SwipeScreenDelta => ScreenPosition - StartScreenPosition;

    /// <summary>Unscaled seconds since it went down.</summary>
    public float Age { get; set; }
    public float Pressure { get; set; }

    /// <summary>True in the frame in which it touched the screen.</summary>
    public bool Down { get; set; }

    /// <summary>True in the frame in which it was lifted.</summary>
    public bool Up { get; set; }

    /// <summary>On the screen now.</summary>
    public bool Set { get; set; }

    public bool Tap { get; set; }
    public int TapCount { get; set; }
    public bool Swipe { get; set; }

    /// <summary>Held too long for a tap.</summary>
    public bool Old { get; set; }
    public bool StartedOverGui { get; set; }
    public bool StartedOverWorldSpaceGui { get; set; }
    public bool LongPress { get; set; }
    public bool EligibleForLongPress { get; set; }

    internal bool WasOld;
    internal double LiftedAt = double.NegativeInfinity;
}

/// <summary>Follows the fingers and tells taps from swipes. The game derives from it to decide more.</summary>
public class TouchInput : Component, IDrawEntry
{
    static readonly TouchInput plain = new();

    readonly List<Finger> fingers = [], known = [];
    readonly List<PointerHit> hits = [];
    readonly MeshBuffer marks = new();
    Sprite? fingerTexture;

    /// <summary>The one in use; a plain one while the game has made none.</summary>
    public static TouchInput Instance { get => field.Alive() ?? plain; private set; } = plain;

    /// <summary>Off: only the first finger is seen.</summary>
    public static bool MultiTouchEnabled { get; set; } = true;

    public static event Action<Finger>? FingerDown, FingerTap, FingerSwipe, FingerOld, FingerUp;

    /// <summary>A press up to this many seconds is a tap, if the finger did not wander.</summary>
    [Authored] public float TapThreshold { get; set; } = 0.2f;

    /// <summary>How far a finger wanders, times <see cref="ScalingFactor"/>, before it swipes.</summary>
    [Authored] public float SwipeThreshold { get; set; } = 50;

    /// <summary>The layers whose graphics count for <see cref="Finger.StartedOverGui"/>.</summary>
    [Authored] public LayerMask GuiLayers { get; set; } = 1 << 5;

    /// <summary>Makes ways on the screen comparable whatever its resolution.</summary>
    public static float ScalingFactor => 200 / Screen.Dpi;

    /// <summary>Shown under every finger, for recordings; null: nothing.</summary>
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

    /// <summary>Those on the screen, and those lifted in this frame.</summary>
    public IReadOnlyList<Finger> Fingers => fingers;

    public static void GetFingers(List<Finger> into, bool ignoreStartedOverUi = true)
    {
        into.Clear();
        foreach (var f in Instance.fingers)
            if (!ignoreStartedOverUi || !f.StartedOverGui) into.Add(f);
    }

    /// <summary>The graphics of these layers under a point, front first.</summary>
    public static void RaycastUi(Vector2 screenPoint, int mask, List<PointerHit> into)
    {
        into.Clear();
        PointerSystem.RaycastAll(screenPoint, into);
        for (int i = into.Count - 1; i >= 0; i--)
            if ((1 << into[i].Object.Layer & mask) == 0) into.RemoveAt(i);
    }

    /// <summary>A finger has touched the screen.</summary>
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

    /// <summary>Decides what has become of every finger in this frame: tap, swipe or old.</summary>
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
    /// False: this has to wait for the next frame. Everybody shall see where a finger went down before it moves or leaves,
    /// and that it has left before it comes back, however quick it is.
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
