using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Scales a view by the whole screen, or only by the part of it that no notch covers.</summary>
public sealed class ExtendedCanvasScaler : CanvasScaler
{
    public enum SourceMode { Screen, SafeArea }

    /// <summary>Larger than 1: all views are drawn larger, for eyes that want it.</summary>
    public static float GlobalScreenResolutionScale { get; set; } = 1;

    [Authored] public SourceMode Source { get; set; }

    protected override Vector2 SourceSize => (Source == SourceMode.SafeArea ? Screen.SafeArea.Size : base.SourceSize) * GlobalScreenResolutionScale;

    [OnEngineStart]
    internal static void Reset() => GlobalScreenResolutionScale = 1;
}
