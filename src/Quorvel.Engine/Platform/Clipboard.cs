namespace Quorvel.Engine;

public static class Clipboard
{
    public static string Text { get => GameLoop.Host.Clipboard.Text; set => GameLoop.Host.Clipboard.Text = value; }
}
