using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;

namespace Quorvel.Ui;

/// <summary>The available and the required amount of a resource, as "30/50".</summary>
public sealed class RequiredResourceAmountView : Component
{
    [Authored] GenericIconAndTextView hasEnoughResourceView = null!;
    [Authored] GenericIconAndTextView notEnoughResourceView = null!;

    [Inject] readonly IconFactory icons = null!;
    [Inject] readonly IResourcesDataProvider resources = null!;

    public void SetData(ResourceDefinition resource, long requiredAmount) =>
        SetData(resource, requiredAmount, resources.GetResourceAmount(resource));

    public void SetData(ResourceDefinition resource, long requiredAmount, long availableAmount)
    {
        bool isMissing = availableAmount < requiredAmount;
        hasEnoughResourceView.Owner.SetActive(!isMissing);
        notEnoughResourceView.Owner.SetActive(isMissing);
        (isMissing ? notEnoughResourceView : hasEnoughResourceView).SetData(
            icons.GetResourceIcon(resource),
            $"{NumberLocalization.ToSimpleValue(availableAmount)}/{NumberLocalization.ToSimpleValue(requiredAmount)}");
    }
}
