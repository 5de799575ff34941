using System.Numerics;
using Quorvel.Audio;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>The game's standard button. It shrinks while pressed, clicks on release, and can explain why it is disabled.</summary>
public class DefaultButton : Button
{
    /// <summary>How much lower the button's face is in the pressed sprite.</summary>
    const float PressedDepth = 8;

    static readonly int disabledButtonClickedTrigger = Animator.Id("DisabledButtonClicked");

    Vector3 originalLocalScale;
    float contentHome;
    bool leftBounds, isHeldDown;

    /// <summary>The look that was set last.</summary>
    bool? looksInteractable;
    Tween? scaling;
    IAudioService? audio;
    AudioContainer? buttonSound;

    [Authored] float pressedScaleFactor = 0.97f;
    [Authored] EaseKind pressedEasing = EaseKind.OutQuad;
    [Authored] float pressedAnimationDuration = 0.04f;

    // Overshoots the original size by 4 %.
    [Authored] EaseKind releasedEasing = EaseKind.OutBack;
    [Authored] float releasedOvershootFactor = 10.8f;
    [Authored] float releasedAnimationDuration = 0.12f;

    /// <summary>The content on the button's face, which moves down with it.</summary>
    [Authored] RectTransform? content;

    [Authored] public bool Animate { get; set; } = true;
    [Authored] bool isMuted;

    /// <summary>Called when the button is pressed while disabled, for example to tell the player what is missing.</summary>
    public Action? OnDisabledButtonClicked { get; set; }

    public event Action? Deselected;

    [Inject]
    internal void Inject(IAudioService? audioService, AudioAssetCatalogue? catalogue)
    {
        audio = audioService;
        buttonSound = catalogue?.Ui_Button_Tap;
    }

    public void SetMuted(bool muted) => isMuted = muted;

    // While a view opens or closes, its buttons cannot be pressed, but they must not turn grey for that moment.
    protected override bool LooksDisabled => !Interactable;

    protected override void OnCreated()
    {
        originalLocalScale = Transform.LocalScale;
        if (content is not null)
            contentHome = content.AnchoredPosition.Y;
    }

    public override void OnPointerDown(PointerEvent e)
    {
        leftBounds = false;
        // Only if the button itself is disabled: a view that opens or closes blocks all its buttons, which needs no explanation.
        bool explainsLock = !Interactable && OnDisabledButtonClicked is not null;
        if (explainsLock || IsInteractable())
        {
            if (Animate)
            {
                isHeldDown = true;
                ScaleTo(pressedScaleFactor, pressedAnimationDuration, pressedEasing);
            }
            if (explainsLock)
            {
                OnDisabledButtonClicked!();
                Animator?.SetTrigger(disabledButtonClickedTrigger);
            }
        }
        base.OnPointerDown(e);
    }

    // Sliding off cancels the press, and sliding back does not resume it.
    public override void OnPointerEnter(PointerEvent e)
    {
        if (!leftBounds)
            base.OnPointerEnter(e);
    }

    public override void OnPointerExit(PointerEvent e)
    {
        leftBounds = true;
        Release();
        base.OnPointerExit(e);
    }

    public override void OnPointerUp(PointerEvent e)
    {
        Release();
        if (buttonSound is not null && !isMuted && !e.IsDragging && IsInteractable())
            audio?.PlaySoundEffect(buttonSound);
        base.OnPointerUp(e);
    }

    public override void OnPointerClick(PointerEvent e)
    {
        if (!leftBounds && CountTouches() <= 1)
            base.OnPointerClick(e);
    }

    public override void OnDeselect(PointerEvent e)
    {
        base.OnDeselect(e);
        Deselected?.Invoke();
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        if (!Animate)
            return;
        isHeldDown = false;
        scaling?.Kill();
        Transform.LocalScale = originalLocalScale;
    }

    /// <param name="desaturateOnDisable">Also desaturates the button while it is disabled.</param>
    public void SetInteractable(bool interactable, bool desaturateOnDisable)
    {
        Interactable = interactable;
        // Skip unchanged states: battles call this whenever the mana changes.
        if (desaturateOnDisable && looksInteractable != interactable)
            SetDesaturatedViewState(interactable);
    }

    public void SetDesaturatedViewState(bool isInteractable)
    {
        looksInteractable = isInteractable;
        if (TargetGraphic is { } graphic && (Transition != Transition.SpriteSwap || DisabledSprite is null))
            graphic.Desaturate(!isInteractable);
        var handlers = new List<IDesaturateHandler>();
        FindAll(handlers, Search.Children, inactive: true);
        foreach (var handler in handlers)
            // The target graphic's own effect was set above.
            if (handler is not DesaturateGraphic effect || effect.Owner != TargetGraphic?.Owner)
                handler.DoDesaturation(!isInteractable);
    }

    protected override void OnLookChanged(Look look)
    {
        if (content.Alive() is not { } moved)
            return;
        float depth = look == Look.Pressed && Transition == Transition.SpriteSwap ? PressedDepth * ((TargetGraphic as Image)?.BorderScale ?? 1) : 0;
        moved.AnchoredPosition = moved.AnchoredPosition with { Y = contentHome - depth };
    }

    void Release()
    {
        // A flag, not the scale: a quick tap ends before the button has started to shrink.
        if (!isHeldDown)
            return;
        isHeldDown = false;
        ScaleTo(1, releasedAnimationDuration, releasedEasing, releasedOvershootFactor);
    }

    // Unscaled, because buttons also react while the game is paused.
    void ScaleTo(float factor, float seconds, EaseKind ease, float overshoot = Easing.Overshoot)
    {
        scaling?.Kill();
        scaling = Transform.TweenScale(originalLocalScale * factor, seconds).Ease(ease, overshoot).Unscaled();
    }

    static int CountTouches()
    {
        int count = 0;
        foreach (var finger in TouchInput.Instance.Fingers)
            if (finger.Set || finger.Up)
                count++;
        return count;
    }
}
