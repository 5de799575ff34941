using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>A component on the same object that an animation executes when it starts.</summary>
public interface IEventExecutor
{
    void Execute(string text, float number, int integer);
}

/// <summary>
/// Animates position, rotation, scale and alpha along curves from 0 to 1. Absolute animations start from the authored values, relative ones from
/// the values that the target has before it is first played.
/// </summary>
public sealed class SimpleUiAnimation : SimpleUiAnimationBase
{
    const float SmallestScale = 0.001f;

    [Flags]
    public enum Support
    {
        None = 0,
        RotationZ = 2,
        Alpha = 8,
        PositionX = 16,
        PositionY = 32,
        ScaleX = 64,
        ScaleY = 128,
        Audio = 256,
        Animator = 512,
        Particles = 1024,
        Event = 2048,
    }

    static readonly Curve straight = new(EaseKind.Linear);

    [Authored] Support _support;

    [Authored] bool _distanceAbsolute = true;
    [Authored] float _startPositionX, _startPositionY;
    [Authored] float _distanceX, _distanceY;
    [Authored] bool _scaleDistanceByCanvasScaler;
    [Authored] Curve _normalizedDistanceCurveX = straight, _normalizedDistanceCurveY = straight;

    [Authored] bool _rotationAbsolute = true;
    [Authored] float _rotationZ;
    [Authored] Curve _normalizedRotationCurveZ = straight;

    [Authored] bool _scaleAbsolute = true;
    [Authored] bool _scaleSetsObjectActive;
    [Authored] bool _scaleLocked;
    [Authored] float _startScaleX, _startScaleY;
    [Authored] float _scaleX, _scaleY;
    [Authored] Curve _normalizedScaleCurveX = straight, _normalizedScaleCurveY = straight;

    [Authored] bool _alphaAbsolute = true;
    [Authored] bool _alphaSetsObjectActive;
    [Authored] CanvasGroup? _canvasGroup;
    [Authored] Image? _image;
    [Authored] Curve _relAlphaCurve = straight;
    [Authored] float _alphaMultiplier = 1;

    [Authored] AudioSource? _audioSource;
    [Authored] Animator? _animator;
    [Authored] string _trigger = "";
    [Authored] ParticleSystem? _particleSystem;
    [Authored] string _eventString = "";
    [Authored] float _eventFloat;
    [Authored] int _eventInt;

    IEventExecutor? eventExecutor;
    Canvas? canvas;
    float startRotation, startAlpha;

    protected override bool AnimationValid => _support != Support.None;

    bool Has(Support channel) => (_support & channel) != 0;

    protected override void OnCreated()
    {
        base.OnCreated();
        if (Has(Support.Event))
            eventExecutor = Get<IEventExecutor>();
    }

    protected override void OnDisabled()
    {
        bool isHidden = !Owner.ActiveSelf;

        // Returns to the first pose, whose scale or alpha may activate the object again.
        base.OnDisabled();
        if (isHidden)
            Owner.SetActive(false);
    }

    protected override void OnInitAnimate()
    {
        var target = Target!;
        if (Has(Support.PositionX | Support.PositionY) && !_distanceAbsolute)
            (_startPositionX, _startPositionY) = (target.AnchoredPosition.X, target.AnchoredPosition.Y);
        if (Has(Support.RotationZ) && !_rotationAbsolute)
            startRotation = target.LocalEuler.Z;
        if (Has(Support.ScaleX | Support.ScaleY) && !_scaleAbsolute)
            (_startScaleX, _startScaleY) = (target.LocalScale.X, target.LocalScale.Y);
        if (Has(Support.Alpha) && !_alphaAbsolute)
            startAlpha = _canvasGroup?.Alpha ?? _image?.Color.A ?? ReportMissingAlpha();
    }

    protected override void OnStartAnimate()
    {
        if (Backwards)
            return;
        if (Has(Support.Event))
            eventExecutor?.Execute(_eventString, _eventFloat, _eventInt);
        if (Has(Support.Audio))
            _audioSource?.Play();
        if (Has(Support.Animator) && _trigger.Length > 0)
            _animator?.SetTrigger(_trigger);
        if (Has(Support.Particles))
            _particleSystem?.Play(true);
    }

    protected override void OnAnimate(float t)
    {
        if (Has(Support.PositionX | Support.PositionY))
            Move(t);
        if (Has(Support.RotationZ))
            Target!.LocalEuler = Target.LocalEuler with { Z = startRotation + _normalizedRotationCurveZ.Evaluate(t) * _rotationZ };
        if (Has(Support.ScaleX | Support.ScaleY))
            Scale(t);
        if (Has(Support.Alpha))
            Fade(t);
    }

    void Move(float t)
    {
        float ratio = 1;
        if (_scaleDistanceByCanvasScaler)
            ratio = (canvas ??= Find<Canvas>(Search.Parents)?.RootCanvas)?.ScaleFactor ?? 1;
        var position = Target!.AnchoredPosition;
        if (Has(Support.PositionX))
            position.X = (_startPositionX + _normalizedDistanceCurveX.Evaluate(t) * _distanceX) * ratio;
        if (Has(Support.PositionY))
            position.Y = (_startPositionY + _normalizedDistanceCurveY.Evaluate(t) * _distanceY) * ratio;
        Target.AnchoredPosition = position;
    }

    void Scale(float t)
    {
        var scale = Target!.LocalScale;
        if (Has(Support.ScaleX) || _scaleLocked)
            scale.X = Along(_startScaleX, _scaleX, _normalizedScaleCurveX);
        if (_scaleLocked)
            scale.Y = scale.X;
        else if (Has(Support.ScaleY))
            scale.Y = Along(_startScaleY, _scaleY, _normalizedScaleCurveY);
        Target.LocalScale = scale;
        if (_scaleSetsObjectActive)
            Target.Owner.SetActive(scale is { X: >= SmallestScale, Y: >= SmallestScale });

        float Along(float start, float to, Curve curve) => start + (to - (_scaleAbsolute ? start : 0)) * curve.Evaluate(t);
    }

    void Fade(float t)
    {
        float alpha = _relAlphaCurve.Evaluate(t) * _alphaMultiplier + (_alphaAbsolute ? 0 : startAlpha);
        if (_canvasGroup is not null)
            _canvasGroup.Alpha = alpha;
        else if (_image is not null)
            _image.Color = _image.Color.WithAlpha(alpha);
        else
            ReportMissingAlpha();
        if (_alphaSetsObjectActive)
            (_canvasGroup?.Owner ?? _image?.Owner)?.SetActive(alpha > 0);
    }

    float ReportMissingAlpha()
    {
        CoreLogger.Error(LoggerGame.Game_Ui, $"The alpha animation of '{Owner.Name}' needs an image or a canvas group.", this);
        return 0;
    }
}
