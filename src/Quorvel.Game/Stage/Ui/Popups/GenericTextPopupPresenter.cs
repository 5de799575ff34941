using Quorvel.Engine;

namespace Quorvel.Ui;

public sealed record GenericTextUiData(string Title, string Message) : IUiData<GenericTextUiData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.GenericTextPopup;
    public static GenericTextUiData Sample => new("How to merge", "Drag a cook onto another one of the same kind and rank. Together they make one who cooks better than both.");
}

/// <summary>Shows a title and a text.</summary>
public sealed class GenericTextPopupPresenter : UiPresenter<GenericTextUiData>
{
    [Authored] Text titleText = null!;
    [Authored] Text messageText = null!;

    protected override void OnSetInitialData()
    {
        titleText.Content = UiData.Title;
        messageText.Content = UiData.Message;
    }
}
