namespace Quorvel.Ui;

/// <summary>Gives code access to the catalogue of views, as in <c>UiViews.Catalogue.ShopPopup</c>.</summary>
public static class UiViews
{
    /// <summary>Set when the main scene starts.</summary>
    public static UiTemplatesCatalogue Catalogue { get; set; } = null!;
}
