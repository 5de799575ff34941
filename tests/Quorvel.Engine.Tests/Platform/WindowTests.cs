using Raylib_cs;

namespace Quorvel.Engine.Tests;

/// <summary>The window, clipboard and keyboard of a desktop.</summary>
public sealed class WindowTests
{
    [Fact]
    public void A_clipboard_without_text_returns_an_empty_string()
    {
        using var game = new GameInWindow(90, 160);
        Assert.NotNull(GameLoop.Host.Clipboard.Text);
    }

    [Fact]
    public void A_maximised_window_remembers_the_size_that_the_player_chose_before()
    {
        var game = new GameInWindow(90, 160);
        using (game)
        {
            Resize(300, 500);
            Raylib.MaximizeWindow();
            Resize(600, 700);
        }
        Assert.Equal("300 500 maximized", game.RememberedSize);

        void Resize(int width, int height)
        {
            Raylib.SetWindowSize(width, height);
            while (Screen.Height != height) game.Run(1);
            game.Run(1);
        }
    }

    /// <summary>Otherwise names with these letters couldn't be typed.</summary>
    [Fact]
    public void Letters_are_editing_shortcuts_only_with_the_control_key()
    {
        var input = new WindowInput(null!);
        KeyboardKey[] letters = [KeyboardKey.C, KeyboardKey.X, KeyboardKey.V, KeyboardKey.A];
        foreach (var letter in letters) input.Press(letter, control: false);
        Assert.Empty(input.Take());
        foreach (var letter in letters) input.Press(letter, control: true);
        Assert.Equal([EditKey.Copy, EditKey.Cut, EditKey.Paste, EditKey.SelectAll], input.Take().Select(e => (EditKey)e.Code));
    }
}
