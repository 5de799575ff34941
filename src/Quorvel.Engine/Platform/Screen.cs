namespace Quorvel.Engine;

/// <summary>The play area: what the game has of the window. All sizes are pixels.</summary>
public static class Screen
{
    /// <summary>The play area always counts as a phone of this width.</summary>
    const float WidthInInches = 2.7f;

    public static int Width { get; private set; } = 1080;
    public static int Height { get; private set; } = 1920;
    public static float Dpi => Width / WidthInInches;

    /// <summary>What no notch covers: here all of it, unless a test sets another.</summary>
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
