using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>The animation with which all bars at the lower edge slide in and out.</summary>
public sealed class BottomHudAnimationConfiguration : ConfigAsset
{
    /// <summary>Seconds.</summary>
    [Authored] public float SlideInDuration { get; private set; }
    [Authored] public EaseKind SlideInEase { get; private set; }
    [Authored] public float SlideOutDuration { get; private set; }
    [Authored] public EaseKind SlideOutEase { get; private set; }
}
