namespace Quorvel.Engine;

/// <summary>The play area, which is the part of the window that the game uses. All sizes are in pixels.</summary>
public static class Screen
{
    /// <summary>The play area is treated as a phone of this width.</summary>
    const float WidthInInches = 2.7f;

    public static int Width { get; private set; } = 1080;
    public static int Height { get; private set; } = 1920;
    public static float Dpi => Width / WidthInInches;

    /// <summary>The area that no notch covers: all of the play area, unless a test sets another.</summary>
    public static RectF SafeArea { get; private set; } = new(0, 0, 1080, 1920);

    public static event Action? Changed;

    public static void Set(int width, int height, RectF? safeArea = null)
    {
        var safe = safeArea ?? new(0, 0, width, height);
        if ((width, height, safe) == (Width, Height, SafeArea)) return;
        (Width, Height, SafeArea) = (width, height, safe);
        Changed.CallEach(static l => l());
    }

    [OnEngineStart]
    internal static void Reset() => Changed = null;
}
