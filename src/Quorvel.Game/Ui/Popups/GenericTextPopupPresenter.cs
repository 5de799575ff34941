using Quorvel.Engine;

namespace Quorvel.Ui;

public sealed record GenericTextUiData(string Title, string Message) : IUiData;

/// <summary>Something to read.</summary>
public sealed class GenericTextPopupPresenter : UiPresenter<GenericTextUiData>
{
    [Authored] Text titleText = null!;
    [Authored] Text messageText = null!;
    [Authored] DefaultButton closeButton = null!;

    protected override void OnLoaded() => closeButton.OnClick.Add(Close);

    protected override void OnSetInitialData()
    {
        titleText.Content = UiData.Title;
        messageText.Content = UiData.Message;
    }
}
