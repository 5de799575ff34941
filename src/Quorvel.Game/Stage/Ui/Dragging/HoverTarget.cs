using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Answers as soon as something fitting is dragged over it.</summary>
public sealed class HoverTarget : UiBehaviour, IPointerEnter
{
    int enabledFrame;

    [Authored] public ActionList OnHover { get; private set; } = new();

    protected override void OnEnabled() => enabledFrame = Time.Frame;

    public void OnPointerEnter(PointerEvent e)
    {
        // A place that has just appeared under the finger is not one that the player has looked for.
        if (Time.Frame <= enabledFrame + 1
            || e.DragTarget.Alive()?.Get<Draggable>() is not { Interactable: true } dragged
            || !dragged.DragTrigger.HasFlag(DragTrigger.Hover))
            return;
        OnHover.Invoke();
        dragged.Trigger();
    }
}
