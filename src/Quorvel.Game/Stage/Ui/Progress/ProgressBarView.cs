using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.ItemAnimation;

namespace Quorvel.Ui;

/// <summary>A progress bar that flying resources can fill.</summary>
public sealed class ProgressBarView : TargetItemProgressSlider
{
    [Authored] Image icon = null!;
    [Authored] SceneObject? toolTip;
    [Authored] Text? toolTipText;
    IconFactory icons = null!;

    [Inject]
    internal void Construct(IconFactory iconFactory)
    {
        icons = iconFactory;
        SetIconVisibility(false);
    }

    public void UpdateView(long currentValue, long minValue, long maxValue, ResourceDefinition? resource, bool showMaxAmount) =>
        UpdateView(currentValue, minValue, maxValue, resource?.DefinitionId, resource?.ResourceType ?? "", showMaxAmount);

    public void UpdateView(
        long currentValue, long minValue, long maxValue, string? resourceDefinitionId, string resourceDefinitionType, bool showMaxAmount)
    {
        bool hasIcon = !string.IsNullOrEmpty(resourceDefinitionId);
        if (hasIcon)
            icon.Sprite = icons.GetResourceIcon(resourceDefinitionId!, resourceDefinitionType);
        SetIconVisibility(hasIcon);
        ShowMaxAmount = showMaxAmount;
        SetSlider(currentValue, minValue, maxValue);
        // Keep the amount when the object is enabled.
        IsInitialized = true;
    }

    public void SetSlider(long currentValue, long minValue, long maxValue)
    {
        MinValue = minValue;
        SetAmount(currentValue, maxValue);
    }

    public void SetTooltip(string value)
    {
        if (toolTipText is not null)
            toolTipText.Content = value;
        toolTip?.SetActive(true);
    }

    public void SetIconVisibility(bool isVisible) => icon.Owner.SetActive(isVisible);
}
