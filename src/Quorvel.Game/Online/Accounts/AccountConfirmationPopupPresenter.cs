using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.Online;

public sealed class AccountConfirmationPopupPresenter : UiPresenter<AccountConfirmationData>
{
    [Authored] Text confirmationMessage = null!;

    protected override void OnSetInitialData() => confirmationMessage.Content = Loca.GetText(LocaKeys.Base.AccountConfirmationPopup.ConfirmationMessage);

    [AuthoredAction]
    public void Confirm()
    {
        Close();
        UiData.OnClosed?.Invoke();
    }
}

public sealed record AccountConfirmationData(string Email, Action? OnClosed) : IUiData<AccountConfirmationData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.AccountConfirmationPopup;
    public static AccountConfirmationData Sample => new("rosalind@castle.example", null);
}
