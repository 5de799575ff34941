using Quorvel.Engine;
using Quorvel.InputRestrictions;
using Quorvel.Ui;

namespace Quorvel.Announcements;

/// <summary>
/// Closes the unit swap with the next tap, whether it hits a card, which handles it too, or anything else. The tap that opened the hint doesn't
/// count: its finger is still reported for a frame.
/// </summary>
public sealed class QuickSwapInfoPanel : Component
{
    readonly List<Finger> fingers = [];

    [Inject] readonly IUiService ui = null!;
    [Inject] readonly IInputRestrictionDataProvider restrictions = null!;

    bool isNextTouch;

    protected override void OnEnabled() => isNextTouch = false;

    protected override void OnUpdate(float dt)
    {
        if (!restrictions.AreUiObjectsInteractable)
            return;
        TouchInput.GetFingers(fingers, ignoreStartedOverUi: false);
        if (fingers.Count == 0)
        {
            isNextTouch = true;
            return;
        }

        // When the finger is lifted, the card beneath it has handled the tap already. A swipe is no choice.
        if (isNextTouch && fingers[0] is { Up: true, Swipe: false })
            ui.CloseUi(QuickUnitSwapPopupData.View);
    }
}
