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
}
