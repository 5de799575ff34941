using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;

namespace Quorvel.Ui;

/// <summary>Runs its callback only if the player can afford the cost. Charging it is up to the callback.</summary>
public sealed class PremiumButton : Component
{
    [Authored] Text costText = null!;

    long cost;
    Action<long>? premiumPayedCallback;
    IResourcesDataProvider resources = null!;
    IMessageHubService messageHub = null!;

    [Inject]
    internal void Inject(IResourcesDataProvider resourcesDataProvider, IMessageHubService messageHubService) =>
        (resources, messageHub) = (resourcesDataProvider, messageHubService);

    public void Setup(Action<long> callback) => Setup(0, callback);

    public void Setup(long newCost, Action<long> callback)
    {
        premiumPayedCallback = callback;
        UpdateCost(newCost);
    }

    public void UpdateCost(long newCost)
    {
        cost = newCost;
        costText.Content = cost == 0 ? Loca.GetText(LocaKeys.Features.Premium.NoCostButtonLabel) : NumberLocalization.ToSimpleValue(cost);
    }

    [AuthoredAction]
    public void OnClick()
    {
        if (resources.GetResourceAmount(ResourceIds.Premium) >= cost)
            premiumPayedCallback?.Invoke(cost);
        else
            messageHub.Publish(new AlertMessages.ShowAlertMessage(
                Loca.GetText(LocaKeys.Features.Premium.NotEnoughPremiumHeadline), Loca.GetText(LocaKeys.Features.Premium.NotEnoughPremiumMessage),
                ButtonText: null, ButtonAction: null, ShowSupportButton: false, ShowDeleteAccountButton: false, TraceId: null));
    }
}
