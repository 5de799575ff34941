using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Scales a view by the size of the whole screen, or of its safe area.</summary>
public sealed class ExtendedCanvasScaler : CanvasScaler
{
    public enum SourceMode { Screen, SafeArea }

    /// <summary>Values above 1 enlarge all views, for accessibility.</summary>
    public static float GlobalScreenResolutionScale { get; set; } = 1;

    [Authored] public SourceMode Source { get; set; }

    protected override Vector2 SourceSize => (Source == SourceMode.SafeArea ? Screen.SafeArea.Size : base.SourceSize) * GlobalScreenResolutionScale;

    [OnEngineStart]
    internal static void Reset() => GlobalScreenResolutionScale = 1;
}
