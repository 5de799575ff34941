namespace Quorvel.Engine;

public static class Layout
{
    public static void MarkDirty(RectTransform rect) { }
    internal static void Step() { }
}
