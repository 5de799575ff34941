using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>Shows its amount as text.</summary>
public class TargetItemProgressText : AbstractTargetItemCounting
{
    /// <summary>Replaces the built-in formatting.</summary>
    public Action<TargetItemProgressText>? SetTextFn { get; set; }

    [Authored] public Text? Text { get; set; }
    [Authored] public bool ShowMaxAmount { get; set; } = true;

    protected override void OnAmountChanged() => SetTextInternal();

    protected void SetTextInternal()
    {
        if (SetTextFn != null) SetTextFn(this);
        else SetText();
    }

    /// <summary>Formats integers: large floats would be shown like "1E+07".</summary>
    protected virtual void SetText()
    {
        if (ShowMaxAmount && MaxAmount > 0) Text?.SetFormatted("{0}/{1}", Amount, MaxAmount);
        else Text?.SetFormatted("{0}", Amount);
    }

    /// <summary>Sets the bar's fill level. Arriving items don't change it.</summary>
    public virtual void SetBar(float normalizedAmount) { }
}

/// <summary>Adds an image that fills up.</summary>
public sealed class TargetItemProgressImage : TargetItemProgressText
{
    [Authored] public Image? ImageBar { get; set; }

    public override void SetBar(float normalizedAmount)
    {
        if (ImageBar != null) ImageBar.FillAmount = normalizedAmount;
    }
}

/// <summary>Adds a rectangle that grows to its original size.</summary>
public sealed class TargetItemProgressRectTransform : TargetItemProgressText
{
    public enum Orientation { Horizontal = 0, Vertical = 1 }

    Vector2 initialSizeDelta;

    [Authored] public RectTransform? RectTransformBar { get; set; }
    [Authored] public Orientation BarOrientation { get; set; }

    protected override void OnCreated() => initialSizeDelta = RectTransformBar?.SizeDelta ?? default;

    public override void SetBar(float normalizedAmount)
    {
        if (RectTransformBar == null) return;
        var share = BarOrientation == Orientation.Horizontal ? new Vector2(normalizedAmount, 1) : new Vector2(1, normalizedAmount);
        RectTransformBar.SizeDelta = initialSizeDelta * share;
    }
}

/// <summary>Adds a slider that follows the amount.</summary>
public class TargetItemProgressSlider : TargetItemProgressText
{
    [Authored] Slider? slider;
    [Authored] float minValue;

    public float MinValue
    {
        get => minValue;
        set
        {
            minValue = value;
            OnAmountChanged();
        }
    }

    protected override void OnAmountChanged()
    {
        base.OnAmountChanged();
        if (slider == null) return;
        (slider.Min, slider.Max, slider.Value) = (minValue, MaxAmount, Amount);
        IsInitialized = true;
    }
}
