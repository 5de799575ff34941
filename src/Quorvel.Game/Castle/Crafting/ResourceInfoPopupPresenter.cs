using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Crafting;

public sealed record ResourceInfoPopupData(ResourceDefinition ResourceDefinition) : IUiData<ResourceInfoPopupData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.ResourceInfoPopup;
    public static ResourceInfoPopupData Sample => new(new ResourceDefinition("elixir"));
}

/// <summary>Describes a resource.</summary>
public sealed class ResourceInfoPopupPresenter : UiPresenter<ResourceInfoPopupData>
{
    [Authored] Text resourceName = null!, description = null!;
    [Authored] Image icon = null!;

    [Inject] readonly IconFactory icons = null!;

    protected override void OnSetInitialData()
    {
        resourceName.Content = UiData.ResourceDefinition.GetLocalizedName(0);
        description.Content = UiData.ResourceDefinition.GetLocalizedDescription();
        icon.Sprite = icons.GetResourceIcon(UiData.ResourceDefinition);
    }
}
