using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Reacts when a <see cref="Draggable"/> with the hover trigger is dragged over it.</summary>
public sealed class HoverTarget : UiBehaviour, IPointerEnter
{
    int enabledFrame;

    [Authored] public ActionList OnHover { get; private set; } = new();

    protected override void OnEnabled() => enabledFrame = Time.Frame;

    public void OnPointerEnter(PointerEvent e)
    {
        // Ignore a target that has just appeared under the finger: the player did not drag anything there.
        if (Time.Frame <= enabledFrame + 1
            || e.DragTarget.Alive()?.Get<Draggable>() is not { Interactable: true } dragged
            || !dragged.DragTrigger.HasFlag(DragTrigger.Hover))
            return;
        OnHover.Invoke();
        dragged.Trigger();
    }
}
