using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.InputRestrictions;

/// <summary>The game's touch input, which also detects long presses and touches on world-space interfaces.</summary>
sealed class CustomTouchInput : TouchInput
{
    readonly List<PointerHit> hits = [];

    /// <summary>Seconds that a finger has to rest.</summary>
    [Authored] readonly float fingerAgeForLongPress = 1;

    [Authored] readonly LayerMask worldSpaceGuiLayers;

    /// <summary>Whether the current context allows multi-touch.</summary>
    static bool isMultiTouchWanted = true;
    static bool isMultiTouchBlocked;

    /// <summary>While set, multi-touch is off whatever the context allows. Tutorials rely on it.</summary>
    public static bool BlockMultiTouchEnabling
    {
        get => isMultiTouchBlocked;
        set
        {
            isMultiTouchBlocked = value;
            UpdateMultiTouch();
        }
    }

    public static float FingerAgeForLongPress => ((CustomTouchInput)Instance).fingerAgeForLongPress;

    public static void SetMultiTouchEnabled(bool enabled)
    {
        isMultiTouchWanted = enabled;
        UpdateMultiTouch();
    }

    static void UpdateMultiTouch() => MultiTouchEnabled = isMultiTouchWanted && !isMultiTouchBlocked;

    [OnEngineStart]
    internal static void InitOnReload() => (isMultiTouchWanted, isMultiTouchBlocked) = (true, false);

    protected override void AddFinger(int index, Vector2 position, float pressure, bool set)
    {
        base.AddFinger(index, position, pressure, set);
        foreach (var finger in Fingers)
        {
            if (finger.Index != index)
                continue;
            RaycastUi(position, worldSpaceGuiLayers, hits);
            finger.StartedOverWorldSpaceGui = hits.Count > 0;
            hits.Clear();
        }
    }

    protected override void EndFingers()
    {
        base.EndFingers();

        int onScreen = 0;
        foreach (var finger in Fingers)
        {
            if (finger.Set)
                onScreen++;
        }

        for (int i = Fingers.Count - 1; i >= 0; i--)
        {
            var finger = Fingers[i];
            if (finger.Down)
                finger.EligibleForLongPress = onScreen == 1;
            if (!finger.Set || !finger.EligibleForLongPress)
                continue;

            // A second finger or a swipe rules out a long press for good, even if the finger comes to rest again.
            if (onScreen > 1 || finger.SwipeScreenDelta.Length() * ScalingFactor > SwipeThreshold)
                finger.LongPress = finger.EligibleForLongPress = false;
            else if (finger.Age > fingerAgeForLongPress)
                finger.LongPress = true;
        }
    }
}
