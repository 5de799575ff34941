using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Inventory;

/// <param name="InventoryTab">The tab to open; null opens the last one.</param>
public sealed record InventoryPanelUiData(InventoryPanelTab? InventoryTab) : IUiData;

/// <summary>The player's inventory. So far, only items have a tab.</summary>
public sealed class InventoryPanelPresenter : UiPresenter<InventoryPanelUiData>
{
    /// <summary>In the order of <see cref="InventoryPanelTab"/>.</summary>
    [Authored] List<TabButtonView> tabButtons = [];
    [Authored] InventoryItemPresenter inventoryItemPresenter = null!;

    [Inject] readonly IMessageHubService messageHub = null!;

    InventoryPanelTab lastSelectedTab;
    TabButtonView? selectedTabView;

    protected override void OnOpening()
    {
        if (lastSelectedTab == InventoryPanelTab.Items)
            OnItemsTabClicked();
    }

    protected override void OnSetInitialData()
    {
        if (UiData?.InventoryTab == InventoryPanelTab.Items)
            OnItemsTabClicked();
    }

    protected override void OnClosed() => CloseAll();

    [AuthoredAction] public void OnItemsTabClicked() => SelectTab(InventoryPanelTab.Items, inventoryItemPresenter.Open);

    void SelectTab(InventoryPanelTab tab, Action onSelected)
    {
        var button = tabButtons[(int)tab];
        if (button == selectedTabView)
            return;
        lastSelectedTab = tab;
        CloseAll();
        button.SetSelected(true);
        selectedTabView = button;
        onSelected();
        messageHub.Publish(new UiMessages.InventoryPanelTabChanged(tab));
    }

    void CloseAll()
    {
        tabButtons.ForEach(button => button.SetSelected(false));
        inventoryItemPresenter.Close();
        selectedTabView = null;
    }
}
