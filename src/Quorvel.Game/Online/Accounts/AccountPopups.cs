using Nakama;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Flags;
using Quorvel.Localization;
using Quorvel.Records;
using Quorvel.Ui;

namespace Quorvel.Online;

/// <summary>The login by e-mail of an online start.</summary>
public sealed class NakamaAccountPopupPresenter : UiPresenter
{
    const int MIN_EMAIL_CHARS = 5, MIN_PASSWORD_CHARS = 8, MAX_PASSWORD_CHARS = 64;

    [Authored] SceneObject emailContainer = null!;
    [Authored] SceneObject passwordContainer = null!;
    [Authored] GenericValidatedTextView validatedEmailField = null!;
    [Authored] GenericValidatedTextView validatedPasswordField = null!;
    [Authored] Text accountInfoText = null!;
    [Authored] DefaultButton loginButton = null!;
    [Authored] DefaultButton logoutButton = null!;

    [Inject] readonly AccountFields fields = null!;
    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly NakamaClientService client = null!;

    readonly LocalLogger log = new(LoggerNakama.Nakama_Account);
    bool emailValid, passwordValid;

    protected override void OnOpening()
    {
        messageHub.Subscribe<NakamaAuthenticationChangedMessage>(message => ShowSession(message.Session), this);
        fields.SetUpEmail(validatedEmailField, isValid => { emailValid = isValid; UpdateLoginButtonState(); }, MIN_EMAIL_CHARS);
        fields.SetUpPassword(validatedPasswordField, isValid => { passwordValid = isValid; UpdateLoginButtonState(); }, MIN_PASSWORD_CHARS, MAX_PASSWORD_CHARS);
        ShowSession(client.Session);
    }

    protected override void OnClosed()
    {
        messageHub.UnsubscribeAll(this);
        ResetInputs();
    }

    void ShowSession(ISession? session)
    {
        accountInfoText.Content = string.IsNullOrEmpty(session?.Username) ? "Logged out" : $"Logged in as <b>{Text.Escape(session.Username)}</b>";
        ResetInputs();
        ToggleUiElements().Forget();
    }

    async Task ToggleUiElements()
    {
        bool isAuthenticated = await client.IsAuthenticated();
        if (this.Alive() is null)
            return;
        logoutButton.Owner.SetActive(isAuthenticated);
        accountInfoText.Owner.SetActive(isAuthenticated);
        emailContainer.SetActive(!isAuthenticated);
        passwordContainer.SetActive(!isAuthenticated);
        loginButton.Owner.SetActive(!isAuthenticated);
    }

    void ResetInputs()
    {
        validatedEmailField.Text = validatedPasswordField.Text = "";
        UpdateLoginButtonState();
    }

    void UpdateLoginButtonState() => loginButton.SetInteractable(emailValid && passwordValid, desaturateOnDisable: true);

    [AuthoredAction] public void OnLoginClicked() => LogIn().Forget();
    [AuthoredAction] public void OnLogoutClicked() => LogOut().Forget();
    [AuthoredAction] public void OnCloseClicked() => CloseIfAuthenticated().Forget();

    async Task LogIn()
    {
        if (!emailValid || !passwordValid)
            return;
        try
        {
            await client.AuthenticateViaEmail(validatedEmailField.Text, validatedPasswordField.Text);
        }
        catch (NotImplementedException exception)
        {
            log.Warning(exception.Message);
        }
    }

    async Task LogOut()
    {
        if (!await client.IsAuthenticated())
        {
            log.Warning("Logout not possible. Not authenticated.");
            return;
        }
        Close();
        await client.Logout(deleteLastServerUrl: true);
    }

    /// <summary>The start cannot go on without a player.</summary>
    async Task CloseIfAuthenticated()
    {
        if (await client.IsAuthenticated())
            Close();
    }
}

public sealed class AccountSettingsPopupPresenter : UiPresenter
{
    [Authored] SceneObject loadingIndicator = null!;
    [Authored] DefaultButton openEmailChangePopup = null!;
    [Authored] DefaultButton resendConfirmationButton = null!;
    [Authored] Text usernameOrMailHeader = null!;

    [Inject] readonly IUiService ui = null!;
    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IFeatureFlagsDataProvider flags = null!;
    [Inject] readonly IPlayerService players = null!;

    bool CanChangeEmail => flags.IsFeatureFlagActive(FeatureFlags.ChangeEmail);

    protected override void OnOpening()
    {
        messageHub.Subscribe<PlayerMessages.ResendEmailConfirmationMailResponseReceived>(OnConfirmationSent, this);
        messageHub.Subscribe<AccountMessages.EmailChangeStateReceived>(OnStateReceived, this);
        usernameOrMailHeader.Content = Loca.GetText(
            flags.IsFeatureFlagActive(FeatureFlags.Removeusername) ? LocaKeys.Base.Generic.Email : LocaKeys.Base.Generic.Username);
        resendConfirmationButton.SetInteractable(true, desaturateOnDisable: true);
        openEmailChangePopup.Owner.SetActive(CanChangeEmail);
        loadingIndicator.SetActive(false);
        if (!CanChangeEmail)
            return;
        ui.UiClosed += OnViewClosed;
        UpdateEmailChangeState();
    }

    protected override void OnClosed()
    {
        messageHub.UnsubscribeAll(this);
        ui.UiClosed -= OnViewClosed;
    }

    void OnViewClosed(IUiDefinition view, UiLayerDefinition layer)
    {
        if (view == UiViews.Catalogue.ChangeEmailPopup || view == UiViews.Catalogue.GenericDecisionPopup)
            UpdateEmailChangeState();
    }

    /// <summary>Waits for the server to say whether the address may be changed.</summary>
    void UpdateEmailChangeState()
    {
        openEmailChangePopup.SetInteractable(false, desaturateOnDisable: true);
        loadingIndicator.SetActive(true);
    }

    void OnStateReceived(AccountMessages.EmailChangeStateReceived state)
    {
        openEmailChangePopup.SetInteractable(state.Success, desaturateOnDisable: true);
        loadingIndicator.SetActive(false);
    }

    void OnConfirmationSent(PlayerMessages.ResendEmailConfirmationMailResponseReceived answer)
    {
        resendConfirmationButton.SetInteractable(true, desaturateOnDisable: true);
        if (!answer.Success)
            messageHub.Publish(new AlertMessages.ShowAlertMessage(
                Loca.GetText(LocaKeys.Base.Alerts.ResendConfirmationMailFailedHeader), Loca.GetText(LocaKeys.Base.Alerts.ResendConfirmationMailFailed),
                Loca.GetText(LocaKeys.Base.Generic.Ok), null, ShowSupportButton: false, ShowDeleteAccountButton: false, TraceId: null));
    }

    [AuthoredAction] public void ChangeEmail() => ui.OpenUi(UiViews.Catalogue.ChangeEmailPopup);
    [AuthoredAction] public void ChangePassword() => ui.OpenUi(UiViews.Catalogue.ChangePasswordPopup);

    [AuthoredAction]
    public void ResendConfirmation()
    {
        resendConfirmationButton.SetInteractable(false, desaturateOnDisable: true);
        players.ResendEmailConfirmationMail();
    }
}

/// <param name="SelectedMarket">Chosen at first.</param>
public sealed record RegionSelectionData(string SelectedMarket, Action<string> OnSelected) : IUiData<RegionSelectionData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.SelectRegionPopup;
    public static RegionSelectionData Sample => new(ServerConfig.EuropeId, _ => { });
}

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

public sealed record AccountConfirmationData(string Email, Action? OnClosed) : IUiData<AccountConfirmationData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.AccountConfirmationPopup;
    public static AccountConfirmationData Sample => new("rosalind@castle.example", null);
}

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

/// <summary>The ways on when nobody could be logged in. Those without an action are not offered.</summary>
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

public sealed class LoginOptionsPopupPresenter : UiPresenter<LoginOptionsPopupUIData>
{
    [Authored] DefaultButton ssoLoginButton = null!;
    [Authored] Text ssoLoginText = null!;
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
        ssoLoginText.Content = Loca.GetText(LocaKeys.Base.OptionsPopup.SsoContinue, [Loca.GetText(LocaKeys.Base.Generic.GooglePlayGames)]);
        ssoLoginButton.Owner.SetActive(UiData.SSOAction is not null);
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

/// <summary>Takes the code that support has sent. No server knows any yet, so none is right.</summary>
public sealed class RecoverAccountPopupPresenter : UiPresenter
{
    [Authored] InputField tokenField = null!;
    [Authored] DefaultButton confirmButton = null!;

    [Inject] readonly IMessageHubService messageHub = null!;

    protected override void OnLoaded() => tokenField.OnValueChanged.Add(text => confirmButton.SetInteractable(text.Length > 0, desaturateOnDisable: true));

    protected override void OnOpening()
    {
        tokenField.Text = "";
        confirmButton.SetInteractable(false, desaturateOnDisable: true);
    }

    [AuthoredAction]
    public void OnConfirmToken() => messageHub.Publish(new FloatingTextMessages.SpawnFloatingTextMessage(
        Loca.GetText(LocaKeys.Base.RecoverAccountPopup.InvalidToken), IsLocaId: false));
}
