using Quorvel.Engine;
using Quorvel.InputRestrictions;

namespace Quorvel.Ui;

/// <summary>Detects touches outside of certain objects, for example to close a tooltip. Children count as inside only if they are listed.</summary>
public sealed class OutsideAreaClickDetector : Component
{
    readonly List<PointerHit> hits = [];

    [Authored] List<SceneObject> insideAreaObjects = [];
    IInputRestrictionDataProvider inputRestriction = null!;
    Action? outsideBackgroundClicked;
    int lastListenerCameInFrame;

    /// <summary>Not raised in the frame in which a listener subscribes, as the touch that opened it may still be active there.</summary>
    public event Action? OutsideBackgroundClicked
    {
        add => (outsideBackgroundClicked, lastListenerCameInFrame) = (outsideBackgroundClicked + value, Time.Frame);
        remove => outsideBackgroundClicked -= value;
    }

    [Inject]
    internal void Construct(IInputRestrictionDataProvider inputRestrictionDataProvider) => inputRestriction = inputRestrictionDataProvider;

    protected override void OnUpdate(float dt)
    {
        if (outsideBackgroundClicked is null || Time.Frame == lastListenerCameInFrame)
            return;
        if (!inputRestriction.AreUiObjectsInteractable || TouchInput.Instance.Fingers is not [var finger, ..])
            return;
        TouchInput.RaycastUi(finger.ScreenPosition, -1, hits);
        foreach (var hit in hits)
            if (insideAreaObjects.Contains(hit.Object))
                return;
        outsideBackgroundClicked.Invoke();
    }
}
