using System.Numerics;
using Raylib_cs;

namespace Quorvel.Engine;

/// <summary>Keeps what happened in the window until the game asks. Every poll of the library forgets the one before, so each is read at once.</summary>
sealed class WindowInput(X11Clicks clicks)
{
    static readonly (KeyboardKey Key, EditKey Edit)[] editKeys =
    [
        (KeyboardKey.Backspace, EditKey.Backspace), (KeyboardKey.Delete, EditKey.Delete), (KeyboardKey.Left, EditKey.Left), (KeyboardKey.Right, EditKey.Right),
        (KeyboardKey.Home, EditKey.Home), (KeyboardKey.End, EditKey.End), (KeyboardKey.Enter, EditKey.Enter), (KeyboardKey.KpEnter, EditKey.Enter), (KeyboardKey.Tab, EditKey.Tab)
    ];
    static readonly (KeyboardKey Key, EditKey Edit)[] controlKeys =
        [(KeyboardKey.C, EditKey.Copy), (KeyboardKey.X, EditKey.Cut), (KeyboardKey.V, EditKey.Paste), (KeyboardKey.A, EditKey.SelectAll)];

    List<InputEvent> waiting = [], given = [];
    Vector2 mouse;
    bool down, focused = true, minimized;

    /// <summary>What happened since the last call. Valid until the next one.</summary>
    public IReadOnlyList<InputEvent> Take()
    {
        (waiting, given) = (given, waiting);
        waiting.Clear();
        return given;
    }

    public void Add(in InputEvent e) => waiting.Add(e);

    /// <summary>To be called after every poll.</summary>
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
        if (Raylib.IsKeyPressed(KeyboardKey.Escape) || Raylib.IsMouseButtonPressed(MouseButton.Back)) waiting.Add(new(InputKind.Back));

        for (int letter; (letter = Raylib.GetCharPressed()) != 0;) waiting.Add(new(InputKind.Character, Code: letter));
        foreach (var (key, edit) in editKeys) Key(key, edit);
        if (Raylib.IsKeyDown(KeyboardKey.LeftControl) || Raylib.IsKeyDown(KeyboardKey.RightControl))
            foreach (var (key, edit) in controlKeys) Key(key, edit);

        Change(ref focused, Raylib.IsWindowFocused(), InputKind.FocusGained, InputKind.FocusLost);
        Change(ref minimized, Raylib.IsWindowMinimized(), InputKind.Minimized, InputKind.Restored);
        if (Raylib.WindowShouldClose()) waiting.Add(new(InputKind.CloseRequested));
    }

    void Press(bool on)
    {
        down = on;
        waiting.Add(new(on ? InputKind.FingerDown : InputKind.FingerUp, mouse));
    }

    void Key(KeyboardKey key, EditKey edit)
    {
        if (Raylib.IsKeyPressed(key) || Raylib.IsKeyPressedRepeat(key)) waiting.Add(new(InputKind.Key, Code: (int)edit));
    }

    void Change(ref bool state, bool now, InputKind on, InputKind off)
    {
        if (state != now) waiting.Add(new((state = now) ? on : off));
    }
}
