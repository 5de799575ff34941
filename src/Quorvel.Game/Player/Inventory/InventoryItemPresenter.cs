using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.Inventory;

/// <summary>The list of the player's items. Tapping an item uses one of it.</summary>
public sealed class InventoryItemPresenter : Component
{
    [Authored] SceneObject headerContainer = null!;
    [Authored] SceneObject noContentContainer = null!;
    [Authored] RowList viewContainer = null!;
    [Authored] ScrollRectVisibilityChecker scrollRectVisibilityChecker = null!;

    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IUiService ui = null!;
    [Inject] readonly IInventoryDataProvider inventory = null!;
    [Inject] readonly IInventoryItemService items = null!;
    [Inject] readonly IDateTimeProvider clock = null!;

    public void Open()
    {
        messageHub.Subscribe<ResourceMessages.ResourceUpdatedMessage>(_ => RefreshViews(), this);
        messageHub.Subscribe<InventoryMessages.InventoryUpdatedMessage>(_ => RefreshViews(), this);
        Owner.SetActive(true);
        RefreshViews();
    }

    public void Close()
    {
        messageHub.UnsubscribeAll(this);
        Owner.SetActive(false);
    }

    void RefreshViews()
    {
        var entries = inventory.GetEntriesByDefinition<InventoryItemDefinition>(minCount: 1);
        headerContainer.SetActive(entries.Count > 0);
        noContentContainer.SetActive(entries.Count == 0);
        List<InventoryItemView> views = [];
        viewContainer.Show<InventoryItemView, InventoryEntryVO>(entries, (view, entry) =>
        {
            (view.OnItemUsed, view.OnInfoButtonClicked) = (AskAndUse, ShowInfo);
            view.SetData((InventoryItemDefinition)entry.Definition!, entry.Amount);
            views.Add(view);
        });
        scrollRectVisibilityChecker.Setup(views, isVertical: true, onIsInside: MarkAsSeen);
    }

    /// <summary>No-op: there is no badge for new items yet.</summary>
    static void MarkAsSeen(IScrollRectVisibilityItem item) { }

    /// <summary>Ignores items that need a target: they are used on the target itself. Items that give a resource ask for confirmation first.</summary>
    void AskAndUse(InventoryItemDefinition item)
    {
        if (item.PossibleTargets.Count > 0)
            return;
        if (item.Rewards is not [ResourceReward reward])
        {
            UseItem(item);
            return;
        }

        messageHub.Publish(new ConfirmationMessages.ShowConfirmationMessage(
            Loca.GetText(LocaKeys.Base.ResourceItemUseConfirmationPopup.Header, [Loca.GetInventoryItemName(item.DefinitionId)]),
            Loca.GetText(
                LocaKeys.Base.ResourceItemUseConfirmationPopup.Content,
                [NumberLocalization.ToSimpleValue(reward.Amount), reward.Resource.GetLocalizedName(reward.Amount)]),
            Loca.GetText(LocaKeys.Base.Generic.Confirm),
            Loca.GetText(LocaKeys.Base.Generic.Cancel),
            ConfirmAction: () => UseItem(item),
            CancelAction: null));
    }

    void UseItem(InventoryItemDefinition item)
    {
        items.UseItem(item, selectedTarget: null, clock.UtcNow);
        messageHub.Publish(new GameStateMessages.ChangeStateMessage(GameStateEvents.SwitchToDefaultState));
    }

    void ShowInfo(InventoryItemDefinition item) => ui.Open(new GenericTooltipUiData(
        Loca.GetInventoryItemName(item.DefinitionId), Loca.GetInventoryItemDescription(item.DefinitionId),
        TouchInput.Instance.Fingers is [var finger, ..] ? finger.ScreenPosition : default, GenericTooltipPlacement.Top));
}

/// <summary>An item and its amount.</summary>
public sealed class InventoryItemView : UiBehaviour, IScrollRectVisibilityItem
{
    [Authored] Text itemNameLabel = null!;
    [Authored] Image itemImage = null!;
    [Authored] Text itemAmount = null!;
    [Authored] SceneObject resourcePackage = null!;
    [Authored] Text resourceAmount = null!;
    [Authored] Image resourcePackageImage = null!;

    [Inject] readonly IconFactory icons = null!;

    public InventoryItemDefinition InventoryItemDefinition { get; private set; } = null!;
    public Action<InventoryItemDefinition>? OnItemUsed { get; set; }
    public Action<InventoryItemDefinition>? OnInfoButtonClicked { get; set; }
    public RectTransform RectTransform => Rect;

    public string GetDefinitionId() => InventoryItemDefinition.DefinitionId;

    public void SetData(InventoryItemDefinition item, long amount)
    {
        InventoryItemDefinition = item;
        itemNameLabel.Content = Loca.GetInventoryItemName(item.DefinitionId);
        itemAmount.Content = "×" + NumberLocalization.ToSimpleValue(amount);
        var pack = item.Rewards.FirstOrDefault() as ResourceReward;
        resourcePackage.SetActive(pack is not null);
        itemImage.Owner.SetActive(pack is null);
        if (pack is null)
        {
            itemImage.Sprite = icons.GetInventoryItemIcon(item);
            return;
        }

        resourceAmount.Content = NumberLocalization.ToSimpleValue(pack.Amount);
        resourcePackageImage.Sprite = icons.GetResourcePackIcon(pack.Resource.DefinitionId);
    }

    [AuthoredAction] public void Use() => OnItemUsed?.Invoke(InventoryItemDefinition);
    [AuthoredAction] public void ShowInfo() => OnInfoButtonClicked?.Invoke(InventoryItemDefinition);
}
