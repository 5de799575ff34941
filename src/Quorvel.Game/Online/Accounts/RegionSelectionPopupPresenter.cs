using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.Online;

public sealed class RegionSelectionPopupPresenter : UiPresenter<RegionSelectionData>
{
    static readonly string[] markets = [ServerConfig.AmericasId, ServerConfig.EuropeId];

    [Authored] RowList serverList = null!;

    string selected = "";

    protected override void OnSetInitialData() => Select(UiData.SelectedMarket);

    void Select(string market)
    {
        selected = market;
        serverList.Show<RegionSelectionView, string>(markets, (row, one) => row.Show(Loca.GetAccountRegionName(one), one == selected, () => Select(one)));
    }

    [AuthoredAction]
    public void OnConfirm()
    {
        if (!markets.Contains(selected))
            return;
        UiData.OnSelected(selected);
        Close();
    }
}

/// <param name="SelectedMarket">The region selected at first.</param>
public sealed record RegionSelectionData(string SelectedMarket, Action<string> OnSelected) : IUiData<RegionSelectionData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.SelectRegionPopup;
    public static RegionSelectionData Sample => new(ServerConfig.EuropeId, _ => { });
}

public sealed class RegionSelectionView : Component
{
    [Authored] Text regionText = null!;
    [Authored] SceneObject mark = null!;

    Action? select;

    public void Show(string region, bool isSelected, Action onSelected)
    {
        (regionText.Content, select) = (region, onSelected);
        mark.SetActive(isSelected);
    }

    [AuthoredAction] public void Select() => select?.Invoke();
}
