using Quorvel.Engine;

namespace Quorvel.Debug;

/// <summary>Opens the panel when one finger is held in the upper right corner.</summary>
sealed class DebugPanelCustomTrigger : Component
{
    /// <summary>The side of the corner, as a share of the screen's width.</summary>
    const float CornerSize = 0.175f;

    /// <summary>Players may rest a finger there too, and cheats could cost them their progress.</summary>
    const float SecondsToHold = 3;

    [Inject] readonly DebugPanel panel = null!;

    readonly List<PointerHit> touched = [];
    float screenPositionThreshold;

    protected override void OnEnabled() => screenPositionThreshold = Screen.Width * CornerSize;

    protected override void OnUpdate(float dt)
    {
        if (panel.IsVisible || TouchInput.Instance.Fingers is not [{ LongPress: true, Age: >= SecondsToHold } finger])
            return;
        var start = finger.StartScreenPosition;
        if (start.X > Screen.Width - screenPositionThreshold && start.Y > Screen.Height - screenPositionThreshold && !IsOverButton(finger))
            panel.Show();
    }

    /// <summary>A finger that holds a button, such as a battle's surrender flag, is meant for the button.</summary>
    bool IsOverButton(Finger finger)
    {
        TouchInput.RaycastUi(finger.StartScreenPosition, ~0, touched);
        return touched.Exists(hit => PointerSystem.HandlerOf<Selectable>(hit.Object) != null);
    }
}
