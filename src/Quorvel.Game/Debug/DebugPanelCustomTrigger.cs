using Quorvel.Engine;

namespace Quorvel.Debug;

/// <summary>One finger held in the upper right corner opens the panel.</summary>
sealed class DebugPanelCustomTrigger : Component
{
    /// <summary>Of the width of the screen, both ways.</summary>
    const float CornerSize = 0.175f;

    float screenPositionThreshold;

    protected override void OnEnabled() => screenPositionThreshold = Screen.Width * CornerSize;

    protected override void OnUpdate(float dt)
    {
        if (DebugPanel.Instance.IsVisible || TouchInput.Instance.Fingers is not [{ LongPress: true } finger])
            return;
        if (finger.StartScreenPosition.X > Screen.Width - screenPositionThreshold && finger.StartScreenPosition.Y > Screen.Height - screenPositionThreshold)
            DebugPanel.Instance.Show();
    }
}
