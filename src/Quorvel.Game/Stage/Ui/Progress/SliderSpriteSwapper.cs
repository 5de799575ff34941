using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Gives a slider a different sprite when it is full.</summary>
public sealed class SliderSpriteSwapper : Component
{
    public enum CheckValueBehaviour
    {
        Normalized = 0,
        Absolute = 1,
    }

    [Authored(From = Search.Self)] Slider slider = null!;
    [Authored(From = Search.Self)] Image sliderImage = null!;
    [Authored] Sprite? sliderNormalSprite;
    [Authored] Sprite? sliderFullSprite;
    [Authored] CheckValueBehaviour checkValueBehaviour;

    protected override void OnCreated()
    {
        if (Enum.IsDefined(checkValueBehaviour))
            return;
        CoreLogger.Warning(LoggerGame.Game_Ui, $"Specified check value type is not handled: {checkValueBehaviour}");
        // The slider keeps its current sprite.
        Enabled = false;
    }

    protected override void OnEnabled()
    {
        slider.OnValueChanged.Add(OnValueChanged);
        OnValueChanged(slider.Value);
    }

    protected override void OnDisabled() => slider.OnValueChanged.Remove(OnValueChanged);

    // Polled, because no event is raised when the slider's maximum changes.
    protected override void OnLateUpdate(float dt) => OnValueChanged(slider.Value);

    void OnValueChanged(float value)
    {
        bool isFull = checkValueBehaviour == CheckValueBehaviour.Normalized ? slider.NormalizedValue >= 1 : value >= slider.Max;
        sliderImage.Sprite = isFull ? sliderFullSprite : sliderNormalSprite;
    }
}
