using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Rewards;
using Quorvel.Ui;

namespace Quorvel.MainMenu;

/// <summary>Lists the resources without a counter in the top bar.</summary>
sealed class ExpandableResourceList : Component
{
    [Authored] SceneObject resourceViewContainer = null!;

    readonly List<PredefinedResourceView> predefinedResourceViews = [];
    IMessageHubService messageHub = null!;

    [Inject]
    internal void Construct(IMessageHubService messageHubService)
    {
        messageHub = messageHubService;
        resourceViewContainer.FindAll(predefinedResourceViews, inactive: true);
        foreach (var view in predefinedResourceViews)
            view.OnResourceClicked = (resource, _) => messageHub.ShowResourceInfo(resource);
    }

    protected override void OnEnabled() => messageHub.Subscribe<ResourceMessages.ResourceUpdatedMessage>(OnResourceUpdate, this);
    protected override void OnDisabled() => messageHub.UnsubscribeAll(this);

    void OnResourceUpdate(ResourceMessages.ResourceUpdatedMessage message)
    {
        foreach (var view in predefinedResourceViews)
            if (view.GetPredefinedResourceDefinitionId() == message.Resource.DefinitionId)
                view.SetResource(message.Resource);
    }
}

static class ResourceInfo
{
    internal static void ShowResourceInfo(this IMessageHubService messageHub, ResourceVO resource)
    {
        var reward = new ResourceReward(resource.Definition, resource.Amount, default);
        messageHub.Publish(new RewardMessages.ShowItemRewardInfo(reward, new RewardInfoPopupUiData(reward)));
    }
}
