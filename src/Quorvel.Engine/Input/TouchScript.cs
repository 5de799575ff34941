using System.Numerics;

namespace Quorvel.Engine;

/// <summary>Simulates a player's touches and typing, one after the other. Used by tests and demonstrations, with or without a window.</summary>
public sealed class TouchScript
{
    /// <param name="Seconds">How long a finger takes to move there.</param>
    readonly record struct Act(InputEvent Event, float Seconds = 0);

    readonly Queue<Act> acts = new();
    readonly HashSet<int> held = [];
    readonly Dictionary<int, Vector2> at = [];
    float elapsed;

    public bool IsTouching => held.Count > 0;

    /// <summary>Whether all requested input has been sent.</summary>
    public bool IsDone => acts.Count == 0;

    public void Down(int finger, Vector2 point) => acts.Enqueue(new(new(InputKind.FingerDown, point, finger)));
    public void Move(int finger, Vector2 point, float seconds = 0) => acts.Enqueue(new(new(InputKind.FingerMove, point, finger), seconds));
    public void Up(int finger) => acts.Enqueue(new(new(InputKind.FingerUp, default, finger)));

    /// <param name="notches">Positive values turn the wheel away from the player.</param>
    public void Wheel(Vector2 point, Vector2 notches)
    {
        Move(0, point);
        acts.Enqueue(new(new(InputKind.Wheel, notches)));
    }

    public void Back() => acts.Enqueue(new(new(InputKind.Back)));

    /// <summary>Types into the field that has the focus when this input is sent.</summary>
    public void Type(string text)
    {
        foreach (var letter in text.EnumerateRunes()) acts.Enqueue(new(new(InputKind.Character, default, letter.Value)));
    }

    public void Key(EditKey key) => acts.Enqueue(new(new(InputKind.Key, default, (int)key)));

    public void Tap(Vector2 point)
    {
        Down(0, point);
        Up(0);
    }

    public void Drag(Vector2 from, Vector2 to, float seconds = 0.3f)
    {
        Down(0, from);
        Move(0, to, seconds);
        Up(0);
    }

    /// <param name="path">See <see cref="PointOf"/>.</param>
    public void Tap(string path) => Tap(PointOf(path));
    public void Drag(string from, string to, float seconds = 0.3f) => Drag(PointOf(from), PointOf(to, mayBeCovered: true), seconds);

    /// <summary>The active object that a path refers to at the moment, or null.</summary>
    public SceneObject? Find(string path) => TouchPath.Find(path);

    /// <summary>
    /// The centre of an active object on the screen. In "BattleTabPanel/PlayButton", each name may be at any depth below the one
    /// before, and the first match in tree order counts; "Slot[3]" is the fourth object of that name. Throws if another object
    /// would receive the touch.
    /// </summary>
    public Vector2 PointOf(string path, bool mayBeCovered = false)
    {
        var target = TouchPath.Find(path) ?? throw new InvalidOperationException($"There is no active object '{path}' to touch.");
        var point = TouchPath.MiddleOf(target);
        if (!mayBeCovered && TouchPath.CoverOf(target, point) is { } cover) throw new InvalidOperationException($"'{path}' cannot be touched: '{cover.Path}' is in the way.");
        return point;
    }

    internal void Advance(Queue<InputEvent> waiting)
    {
        float seconds = Time.UnscaledDelta;
        while (acts.TryPeek(out var act))
        {
            var e = act.Event;
            if (act.Seconds > 0)
            {
                elapsed += seconds;
                seconds = 0;
                if (elapsed < act.Seconds)
                {
                    waiting.Enqueue(e with { Point = Vector2.Lerp(at[e.Code], e.Point, elapsed / act.Seconds) });
                    return;
                }
                elapsed = 0;
            }
            acts.Dequeue();
            if (e.Kind == InputKind.FingerDown) held.Add(e.Code);
            if (e.Kind == InputKind.FingerUp)
            {
                held.Remove(e.Code);
                e = e with { Point = at.GetValueOrDefault(e.Code) };
            }
            if (e.Kind is InputKind.FingerDown or InputKind.FingerMove) at[e.Code] = e.Point;
            waiting.Enqueue(e);
            // Waits for the next frame: movements are timed from then on, and a tap takes effect before the next input.
            if (e.Kind is InputKind.FingerDown or InputKind.FingerUp) return;
        }
    }

    internal void Clear()
    {
        acts.Clear();
        held.Clear();
        at.Clear();
        elapsed = 0;
    }
}
