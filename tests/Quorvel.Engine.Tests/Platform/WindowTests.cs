using Raylib_cs;

namespace Quorvel.Engine.Tests;

/// <summary>What a desktop does to the game.</summary>
public sealed class WindowTests
{
    [Fact]
    public void A_clipboard_without_text_holds_an_empty_one()
    {
        using var game = new GameInWindow(90, 160);
        Assert.NotNull(GameLoop.Host.Clipboard.Text);
    }

    /// <summary>Else nobody could type a name with one of them.</summary>
    [Fact]
    public void Letters_edit_a_text_only_with_control()
    {
        var input = new WindowInput(null!);
        KeyboardKey[] letters = [KeyboardKey.C, KeyboardKey.X, KeyboardKey.V, KeyboardKey.A];
        foreach (var letter in letters) input.Press(letter, control: false);
        Assert.Empty(input.Take());
        foreach (var letter in letters) input.Press(letter, control: true);
        Assert.Equal([EditKey.Copy, EditKey.Cut, EditKey.Paste, EditKey.SelectAll], input.Take().Select(e => (EditKey)e.Code));
    }
}
