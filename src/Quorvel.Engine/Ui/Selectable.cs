namespace Quorvel.Engine;

public enum Transition { None, Tint, SpriteSwap, Animator }

/// <summary>The base class of controls, which can be disabled and show their state.</summary>
public class Selectable : UiBehaviour, IPointerDown, IPointerUp, IPointerEnter, IPointerExit, IDeselect
{
    bool interactable = true, isPressed, isInside;
    Look shown;
    int structure;

    protected enum Look { Normal, Pressed, Disabled }

    /// <summary>The control's own setting. Groups above it may disable it too.</summary>
    [Authored] public bool Interactable
    {
        get => interactable;
        set { interactable = value; Show(); }
    }

    /// <summary>The graphic that shows the state; by default the one on the same object.</summary>
    [Authored] public Graphic? TargetGraphic { get => field ??= Owner?.Get<Graphic>(); set; }
    [Authored] public Transition Transition { get; set; } = Transition.Tint;
    [Authored] public Color PressedColor { get; set; } = new(0.86f, 0.86f, 0.86f);
    [Authored] public Color DisabledColor { get; set; } = new(0.76f, 0.71f, 0.68f);
    [Authored] public Sprite? PressedSprite { get; set; }
    [Authored] public Sprite? DisabledSprite { get; set; }

    /// <summary>Receives the triggers "Normal", "Pressed" and "Disabled".</summary>
    [Authored(From = Search.Self)] public Animator? Animator { get; set; }

    public bool IsInteractable()
    {
        if (!interactable) return false;
        for (var t = Transform; t != null; t = t.Parent)
            if (t.Owner.Get<CanvasGroup>() is { Interactable: false, Enabled: true }) return false;
        return true;
    }

    public virtual void OnPointerDown(PointerEvent e)
    {
        isPressed = isInside = true;
        Show();
    }

    public virtual void OnPointerUp(PointerEvent e)
    {
        isPressed = false;
        Show();
    }

    public virtual void OnPointerEnter(PointerEvent e)
    {
        isInside = true;
        Show();
    }

    public virtual void OnPointerExit(PointerEvent e)
    {
        isInside = false;
        Show();
    }

    public virtual void OnDeselect(PointerEvent e) { }

    /// <summary>Whether the control looks disabled. Subclasses may keep the normal look while only a group above them is disabled.</summary>
    protected virtual bool LooksDisabled => !IsInteractable();

    protected virtual void OnLookChanged(Look look) { }

    void Show()
    {
        if (!IsActiveAndEnabled) return;
        var look = LooksDisabled ? Look.Disabled : isPressed && isInside ? Look.Pressed : Look.Normal;
        if (look == shown) return;
        shown = look;
        OnLookChanged(look);
        switch (Transition)
        {
            case Transition.Tint when TargetGraphic.IsAlive():
                TargetGraphic!.Tint = look switch { Look.Pressed => PressedColor, Look.Disabled => DisabledColor, _ => Color.White };
                break;
            case Transition.SpriteSwap when TargetGraphic is Image image && image.IsAlive():
                image.Swapped = look switch { Look.Pressed => PressedSprite, Look.Disabled => DisabledSprite, _ => null };
                break;
            case Transition.Animator when Animator.IsAlive(): Animator!.SetTrigger(look.ToString()); break;
        }
    }

    protected internal override void OnLateUpdate(float dt)
    {
        // A group above this control may change at any time.
        if (structure == Canvas.Structure) return;
        structure = Canvas.Structure;
        Show();
    }

    protected internal override void OnEnabled() => Show();

    protected internal override void OnDisabled() => isPressed = isInside = false;
}
