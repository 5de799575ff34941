using System.Numerics;

namespace Quorvel.Engine;

/// <summary>What has been touched, typed and scrolled, in the order in which it happened: by the player, or by a script in his place.</summary>
public static class Input
{
    static readonly Queue<InputEvent> waiting = new();

    /// <summary>Escape, or the back key of a mouse: true for one frame.</summary>
    public static bool BackPressed { get; private set; }

    /// <summary>Plays the player.</summary>
    public static TouchScript Script { get; } = new();

    internal static Vector2 MousePosition { get; private set; }

    /// <summary>Notches of the wheel in this frame.</summary>
    internal static Vector2 WheelDelta { get; private set; }

    internal static void Dispatch(TouchInput touch)
    {
        BackPressed = false;
        WheelDelta = default;
        // While a script holds a finger, hands off the mouse.
        foreach (var e in GameLoop.Events)
            if (!IsOfFinger(e) || !Script.IsTouching) waiting.Enqueue(e);
        Script.Advance(waiting);
        while (waiting.TryPeek(out var e))
        {
            switch (e.Kind)
            {
                case InputKind.FingerDown or InputKind.FingerMove or InputKind.FingerUp:
                    if (!touch.Take(e)) return;
                    if (e.Code == 0) MousePosition = e.Point;
                    break;
                case InputKind.Wheel:
                    WheelDelta += e.Point;
                    break;
                case InputKind.Restored:
                    // Nobody listened while the window was away.
                    touch.LiftAll();
                    break;
                case InputKind.Back:
                    BackPressed = true;
                    break;
                case InputKind.Character or InputKind.Key:
                    InputField.Focused?.Take(e);
                    break;
            }
            waiting.Dequeue();
        }
    }

    static bool IsOfFinger(in InputEvent e) => e.Kind is InputKind.FingerDown or InputKind.FingerMove or InputKind.FingerUp;

    [OnEngineStart]
    internal static void Reset()
    {
        waiting.Clear();
        Script.Clear();
        BackPressed = false;
        MousePosition = WheelDelta = default;
    }
}
