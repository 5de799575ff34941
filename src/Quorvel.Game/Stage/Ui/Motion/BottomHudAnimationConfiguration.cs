using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>How a bar at the lower edge comes and goes, so that all bars do it alike.</summary>
public sealed class BottomHudAnimationConfiguration : ConfigAsset
{
    /// <summary>Seconds.</summary>
    [Authored] public float SlideInDuration { get; private set; }
    [Authored] public EaseKind SlideInEase { get; private set; }
    [Authored] public float SlideOutDuration { get; private set; }
    [Authored] public EaseKind SlideOutEase { get; private set; }
}
