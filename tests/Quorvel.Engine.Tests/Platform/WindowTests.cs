using Raylib_cs;

namespace Quorvel.Engine.Tests;

/// <summary>The clipboard and keyboard of a desktop.</summary>
public sealed class WindowTests
{
    [Fact]
    public void A_clipboard_without_text_returns_an_empty_string()
    {
        using var game = new GameInWindow(90, 160);
        Assert.NotNull(GameLoop.Host.Clipboard.Text);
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
