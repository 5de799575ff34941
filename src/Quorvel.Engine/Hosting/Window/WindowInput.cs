using System.Numerics;
using Raylib_cs;

namespace Quorvel.Engine;

/// <summary>Collects input until the game asks for it. Each poll of the library discards the previous one's input, so it is read after every poll.</summary>
sealed class WindowInput(X11Clicks clicks)
{
    static readonly (KeyboardKey Key, EditKey Edit, bool WithControl)[] editKeys =
    [
        (KeyboardKey.Backspace, EditKey.Backspace, false), (KeyboardKey.Delete, EditKey.Delete, false),
        (KeyboardKey.Left, EditKey.Left, false), (KeyboardKey.Right, EditKey.Right, false), (KeyboardKey.Home, EditKey.Home, false), (KeyboardKey.End, EditKey.End, false),
        (KeyboardKey.Enter, EditKey.Enter, false), (KeyboardKey.KpEnter, EditKey.Enter, false), (KeyboardKey.Tab, EditKey.Tab, false),
        (KeyboardKey.C, EditKey.Copy, true), (KeyboardKey.X, EditKey.Cut, true), (KeyboardKey.V, EditKey.Paste, true), (KeyboardKey.A, EditKey.SelectAll, true)
    ];

    List<InputEvent> waiting = [], given = [];
    Vector2 mouse;
    bool down, focused = true, minimized;

    /// <summary>The events since the last call. Valid until the next one.</summary>
    public IReadOnlyList<InputEvent> Take()
    {
        (waiting, given) = (given, waiting);
        waiting.Clear();
        return given;
    }

    public void Add(in InputEvent e) => waiting.Add(e);

    /// <summary>Reads the library's state. Call it after every poll.</summary>
    /// <param name="area">The play area in the window, from its lower-left corner.</param>
    public void Read(in RectInt area, int windowHeight)
    {
        var at = Raylib.GetMousePosition();
        at = new(at.X - area.X, windowHeight - at.Y - area.Y);
        if (at != mouse) waiting.Add(new(InputKind.FingerMove, mouse = at));

        bool pressed = Raylib.IsMouseButtonPressed(MouseButton.Left), released = Raylib.IsMouseButtonReleased(MouseButton.Left);
        if (pressed && !down) Press(true);
        if (released && down) Press(false);
        if (clicks.Missed() && !down) { Press(true); Press(false); }

        var wheel = Raylib.GetMouseWheelMoveV();
        if (wheel != default) waiting.Add(new(InputKind.Wheel, wheel));
        if (Raylib.IsMouseButtonPressed(MouseButton.Back)) waiting.Add(new(InputKind.Back));

        for (int letter; (letter = Raylib.GetCharPressed()) != 0;) waiting.Add(new(InputKind.Character, Code: letter));
        // The queue also has keys that were released before this poll, as a slow frame may last longer than a press.
        bool control = Raylib.IsKeyDown(KeyboardKey.LeftControl) || Raylib.IsKeyDown(KeyboardKey.RightControl);
        for (int key; (key = Raylib.GetKeyPressed()) != 0;) Press((KeyboardKey)key, control);
        foreach (var (key, _, _) in editKeys)
            if (Raylib.IsKeyPressedRepeat(key)) Press(key, control);

        Change(ref focused, Raylib.IsWindowFocused(), InputKind.FocusGained, InputKind.FocusLost);
        Change(ref minimized, Raylib.IsWindowMinimized(), InputKind.Minimized, InputKind.Restored);
        if (Raylib.WindowShouldClose()) waiting.Add(new(InputKind.CloseRequested));
    }

    void Press(bool on)
    {
        down = on;
        waiting.Add(new(on ? InputKind.FingerDown : InputKind.FingerUp, mouse));
    }

    internal void Press(KeyboardKey key, bool control)
    {
        if (key == KeyboardKey.Escape) waiting.Add(new(InputKind.Back));
        foreach (var (own, edit, withControl) in editKeys)
            if (own == key && (control || !withControl)) waiting.Add(new(InputKind.Key, Code: (int)edit));
    }

    void Change(ref bool state, bool now, InputKind on, InputKind off)
    {
        if (state != now) waiting.Add(new((state = now) ? on : off));
    }
}
