using Quorvel.Engine;
using Quorvel.InputRestrictions;
using Quorvel.Ui;

namespace Quorvel.Announcements;

/// <summary>
/// The next touch ends the choice, wherever it is: on a card, which takes it as well, or beside the deck. The tap that opened the hint is
/// not the next one: its finger is still there for a frame.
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

        // When the finger leaves, the card below it has heard of it. Whoever was swiping has not chosen anything.
        if (isNextTouch && fingers[0] is { Up: true, Swipe: false })
            ui.CloseUi(QuickUnitSwapPopupData.View);
    }
}
