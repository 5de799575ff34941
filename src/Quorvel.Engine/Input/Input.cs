using System.Numerics;

namespace Quorvel.Engine;

/// <summary>Processes all touches, keys and scrolling in order, from the player or from a script.</summary>
public static class Input
{
    static readonly Queue<InputEvent> waiting = new();

    /// <summary>True for one frame after Escape or the back button of a mouse was pressed.</summary>
    public static bool BackPressed { get; private set; }

    /// <summary>Simulates the input of a player.</summary>
    public static TouchScript Script { get; } = new();

    internal static Vector2 MousePosition { get; private set; }

    /// <summary>The notches that the wheel turned in this frame.</summary>
    internal static Vector2 WheelDelta { get; private set; }

    /// <summary>Hides the press from everything that is updated later in this frame.</summary>
    public static void ConsumeBack() => BackPressed = false;

    internal static void Dispatch(TouchInput touch)
    {
        BackPressed = false;
        WheelDelta = default;
        // Ignores the mouse while a script is touching the screen.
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
                    // Touches aren't tracked while the window is minimised.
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
