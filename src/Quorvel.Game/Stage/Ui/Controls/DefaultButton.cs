using System.Numerics;
using Quorvel.Audio;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>
/// The button of every screen: it gives way under the finger, clicks when the finger leaves it, and can explain itself while it is locked.
/// </summary>
public class DefaultButton : Button
{
    /// <summary>How much lower the pressed picture has its face.</summary>
    const float PressedDepth = 8;

    static readonly int disabledButtonClickedTrigger = Animator.Id("DisabledButtonClicked");

    Vector3 originalLocalScale;
    float contentHome;
    bool leftBounds, isHeldDown;

    /// <summary>How the picture looks since it was last told.</summary>
    bool? looksInteractable;
    Tween? scaling;
    IAudioService? audio;
    AudioContainer? buttonSound;

    [Authored] float pressedScaleFactor = 0.97f;
    [Authored] EaseKind pressedEasing = EaseKind.OutQuad;
    [Authored] float pressedAnimationDuration = 0.04f;

    // Over its own size by 4 %, and back.
    [Authored] EaseKind releasedEasing = EaseKind.OutBack;
    [Authored] float releasedOvershootFactor = 10.8f;
    [Authored] float releasedAnimationDuration = 0.12f;

    /// <summary>What stands on the face of the button and sinks with it.</summary>
    [Authored] RectTransform? content;

    [Authored] public bool Animate { get; set; } = true;
    [Authored] bool isMuted;

    /// <summary>With a listener, a locked button still answers: it may tell what is missing.</summary>
    public Action? OnDisabledButtonClicked { get; set; }

    public event Action? Deselected;

    [Inject]
    internal void Inject(IAudioService? audioService, AudioAssetCatalogue? catalogue)
    {
        audio = audioService;
        buttonSound = catalogue?.Ui_Button_Tap;
    }

    public void SetMuted(bool muted) => isMuted = muted;

    // While a view opens or closes nothing in it can be pressed, but nothing turns grey for that moment either.
    protected override bool LooksDisabled => !Interactable;

    protected override void OnCreated()
    {
        originalLocalScale = Transform.LocalScale;
        if (content is not null)
            contentHome = content.AnchoredPosition.Y;
    }

    public override void OnPointerDown(PointerEvent e)
    {
        // A view that opens or closes holds all its buttons, but that is no lock to explain.
        bool explainsLock = !Interactable && OnDisabledButtonClicked is not null;
        if (explainsLock || IsInteractable())
        {
            leftBounds = false;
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

    // Whoever slides off has changed his mind: coming back does not press it again.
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

    /// <param name="desaturateOnDisable">Also change the look; else it keeps its colours.</param>
    public void SetInteractable(bool interactable, bool desaturateOnDisable)
    {
        Interactable = interactable;
        // In a battle this is said with every pest that pays.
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
            // The picture's own effect was set above.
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
        // Its size does not tell: a quick finger is gone before the button has begun to give way.
        if (!isHeldDown)
            return;
        isHeldDown = false;
        ScaleTo(1, releasedAnimationDuration, releasedEasing, releasedOvershootFactor);
    }

    // Buttons answer while the game is paused, too.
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
