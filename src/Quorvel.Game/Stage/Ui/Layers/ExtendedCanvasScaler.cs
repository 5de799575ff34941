using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Scales a view by the whole screen, or only by the part of it that no notch covers.</summary>
public sealed class ExtendedCanvasScaler : CanvasScaler
{
    public enum SourceMode { Screen, SafeArea }

    [Authored] public SourceMode Source { get; set; }

    protected override Vector2 SourceSize => Source == SourceMode.SafeArea ? Screen.SafeArea.Size : base.SourceSize;
}
