using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.Online;

public sealed class LoginOptionsPopupPresenter : UiPresenter<LoginOptionsPopupUIData>
{
    [Authored] ButtonSocialLogin ssoLoginButton = null!;
    [Authored] DefaultButton supportButton = null!;
    [Authored] DefaultButton recoverAccountButton = null!;
    [Authored] DefaultButton retryButton = null!;
    [Authored] DefaultButton deleteAccountButton = null!;
    [Authored] Text descriptionText = null!;
    [Authored] Text accountIdText = null!;

    protected override void OnSetInitialData()
    {
        descriptionText.Content = UiData.Description;
        accountIdText.Owner.SetActive(UiData.AccountID.Length > 0);
        accountIdText.Content = $"{Loca.GetText(LocaKeys.Base.Generic.AccountId)}: {UiData.AccountID}";
        ssoLoginButton.Owner.SetActive(UiData.SSOAction is not null);
        if (UiData.SSOAction is not null)
            ssoLoginButton.UpdateProvider(isConnect: false, Loca.GetText(LocaKeys.Base.Generic.GooglePlayGames));
        supportButton.Owner.SetActive(UiData.SupportAction is not null);
        retryButton.Owner.SetActive(UiData.RetryAction is not null);
        recoverAccountButton.Owner.SetActive(UiData.RecoveryAccountAction is not null);
        deleteAccountButton.Owner.SetActive(UiData.ResetAction is not null);
    }

    [AuthoredAction] public void UseSingleSignOn() => RunAndClose(UiData.SSOAction);
    [AuthoredAction] public void Retry() => RunAndClose(UiData.RetryAction);
    [AuthoredAction] public void DeleteAccount() => RunAndClose(UiData.ResetAction);
    [AuthoredAction] public void AskSupport() => UiData.SupportAction?.Invoke();
    [AuthoredAction] public void RecoverAccount() => UiData.RecoveryAccountAction?.Invoke();

    void RunAndClose(Action? action)
    {
        action?.Invoke();
        Close();
    }
}

/// <summary>The options after a failed login. Those without an action are hidden.</summary>
public sealed record LoginOptionsPopupUIData(Action? RetryAction, string Description) : IUiData<LoginOptionsPopupUIData>
{
    public Action? SSOAction { get; init; }
    public Action? SupportAction { get; init; }
    public Action? RecoveryAccountAction { get; init; }
    public Action? ResetAction { get; init; }
    public string AccountID { get; init; } = "";

    public static AssetReferenceUiDefinition View => UiViews.Catalogue.LoginOptionsPopup;

    public static LoginOptionsPopupUIData Sample => new(() => { }, Loca.GetText(LocaKeys.Base.Alerts.RegistrationFailedText))
    {
        SSOAction = () => { }, SupportAction = () => { }, RecoveryAccountAction = () => { }, ResetAction = () => { }, AccountID = "4711",
    };
}
