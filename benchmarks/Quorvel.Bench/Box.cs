using Quorvel.Engine;

namespace Quorvel.Bench;

/// <summary>Creates parts of a screen, positioned relative to their parents.</summary>
static class Box
{
    const int UiLayer = 5;

    public static RectTransform Make(string name, RectTransform? parent, float x = 0, float y = 0, float width = 0, float height = 0)
    {
        var box = new SceneObject(name, asRect: true) { Layer = UiLayer }.Rect!;
        if (parent != null)
            box.SetParent(parent, false);
        (box.AnchoredPosition, box.SizeDelta) = (new(x, y), new(width, height));
        return box;
    }
}
