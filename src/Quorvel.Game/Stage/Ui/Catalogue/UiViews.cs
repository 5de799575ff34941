namespace Quorvel.Ui;

/// <summary>Names views in code: <c>UiViews.Catalogue.ShopPopup</c>.</summary>
public static class UiViews
{
    /// <summary>There from the start of the main scene on.</summary>
    public static UiTemplatesCatalogue Catalogue { get; set; } = null!;
}
