using Quorvel.Assets;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;

namespace Quorvel.Ui;

/// <summary>The icon and amount of a resource.</summary>
public class ResourceView : UiBehaviour, IDesaturateHandler
{
    const string FallbackIcon = "morale";

    [Authored] Image? backgroundImage;
    [Authored] Image? insufficientBackgroundImage;
    [Authored] Image? resourceIcon;
    [Authored] Text? amountText;
    [Authored] bool forceResourceIconNativeSize;
    [Authored] bool showResourceName;

    [Inject] readonly IconFactory icons = null!;
    [Inject] protected readonly IResourcesDataProvider resources = null!;

    /// <summary>The template's text colour.</summary>
    Color? defaultTextColor;
    bool hasSufficientAmount = true;

    /// <summary>Also receives the view's transform, so that something can be placed beside it.</summary>
    public Action<ResourceVO, Transform>? OnResourceClicked { get; set; }
    public ResourceVO Resource { get; set; }

    [AuthoredAction] public void Click() => OnResourceClicked?.Invoke(Resource, Transform);

    public void SetResource(ResourceVO resource) => SetResource(resource, Color.White, "");

    public void SetResource(ResourceVO resource, Color color, string iconName)
    {
        Resource = resource;
        string text = NumberLocalization.ToSimpleValue(resource.Amount);
        if (showResourceName)
            text += " " + resource.Definition.GetLocalizedName(resource.Amount);
        var sprite = iconName.Length == 0
            ? icons.GetResourceIcon(resource.Definition)
            : icons.GetIconByName(iconName, SpriteCategories.Resources, addPrefix: true);
        UpdateUi(sprite ?? icons.GetIconByName(FallbackIcon, SpriteCategories.Shared, addPrefix: true), text, hasSufficient: true, color);
    }

    /// <summary>Shows a price. The sign of the amount is ignored.</summary>
    public void SetResourceCost(ResourceVO resourceChange, bool hasSufficient)
    {
        Resource = resourceChange;
        string text = NumberLocalization.ToSimpleValue(Math.Abs(resourceChange.Amount));
        UpdateUi(icons.GetResourceIcon(resourceChange.Definition), text, hasSufficient, Color.White);
    }

    public void UpdateUi(Sprite? sprite, string text, bool hasSufficient) => UpdateUi(sprite, text, hasSufficient, Color.White);

    public void UpdateUi(Sprite? sprite, string text, bool hasSufficient, Color imageColor)
    {
        if (amountText is not null)
        {
            defaultTextColor ??= amountText.Color;
            amountText.Content = text;
            amountText.Color = hasSufficient ? defaultTextColor.Value : UiConstants.UiTextColors.NotEnoughColor;
        }
        SetIcon(sprite, imageColor);
        SetSufficient(hasSufficient);
    }

    public void SetIcon(Sprite? sprite, Color color)
    {
        if (resourceIcon is null)
            return;
        resourceIcon.Sprite = sprite;
        resourceIcon.Color = color;
        if (forceResourceIconNativeSize)
            resourceIcon.SetNativeSize();
    }

    public void SetSufficient(bool sufficient)
    {
        hasSufficientAmount = sufficient;
        if (backgroundImage is null || insufficientBackgroundImage is null)
            return;
        // The "insufficient" background invites to get more, so it is only for resources that can be bought or exchanged.
        bool hasResource = Resource.Definition is not null;
        bool canBeGot = hasResource && (resources.IsConvertible(Resource) || resources.IsTradeable(Resource));
        backgroundImage.Enabled = sufficient || !canBeGot;
        insufficientBackgroundImage.Enabled = !backgroundImage.Enabled;
    }

    public virtual void DoDesaturation(bool desaturate)
    {
        resourceIcon?.Desaturate(desaturate);
        // A red number stays red, as it shows the reason.
        amountText?.Desaturate(desaturate && hasSufficientAmount);
    }

    public void SetVisibility(bool visible)
    {
        resourceIcon?.Enabled = visible;
        amountText?.Enabled = visible;
    }
}
