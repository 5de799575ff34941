using Quorvel.Engine;
using Quorvel.InputRestrictions;

namespace Quorvel.Debug;

[DebugCategory("Display")]
public sealed class DebugDisplayOptions : DebugCustomOptions<DebugDisplayOptions>
{
    /// <summary>Shows where fingers touch the screen, for recording videos.</summary>
    [DebugEntry("Show touch visualization")]
    public bool ShowTouchVisualization
    {
        get => Get<CustomTouchInput>().FingerTexture is not null;
        set => Get<CustomTouchInput>().FingerTexture = value ? Packaged.Load<Sprite>("touch_visualization_circle") : null;
    }

    [DebugEntry("Multi Touch")]
    public bool MultiTouchEnabled { get => TouchInput.MultiTouchEnabled; set => TouchInput.MultiTouchEnabled = value; }
}
