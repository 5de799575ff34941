using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.Online;

/// <summary>Creates an account, or logs into an existing one.</summary>
public sealed class SignUpLoginPopupPresenter : AccountFormPresenter
{
    [Authored] TabButtonView signUpTab = null!;
    [Authored] TabButtonView loginTab = null!;
    [Authored] SceneObject usernameContainer = null!;
    [Authored] SceneObject emailContainer = null!;
    [Authored] GenericValidatedTextView validatedUsernameField = null!;
    [Authored] GenericValidatedTextView validatedEmailField = null!;
    [Authored] GenericValidatedTextView validatedPasswordField = null!;
    [Authored] SceneObject regionContainer = null!;
    [Authored] Text selectedRegionText = null!;

    bool isLogin, usernameValid, emailValid, passwordValid;
    string selectedMarket = ServerConfig.EuropeId;

    /// <summary>The username is required unless the server has none. The e-mail address is required for signing up, and for logging in if it replaces the username.</summary>
    bool AsksForUsername => !fields.IsUsernameRemoved;
    bool AsksForEmail => !isLogin || fields.IsUsernameRemoved;

    protected override bool IsValid => passwordValid && (!AsksForUsername || usernameValid) && (!AsksForEmail || emailValid);
    protected override IEnumerable<GenericValidatedTextView> Fields => [validatedUsernameField, validatedEmailField, validatedPasswordField];

    protected override void OnLoaded()
    {
        signUpTab.OnClick += _ => ChangeTab(login: false);
        loginTab.OnClick += _ => ChangeTab(login: true);
    }

    protected override void OnOpening()
    {
        messageHub.Subscribe<AccountMessages.SignedUp>(OnSignedUp, this);
        SelectTab(login: false);
    }

    /// <summary>Selecting the open tab again keeps the input.</summary>
    void ChangeTab(bool login)
    {
        if (login != isLogin)
            SelectTab(login);
    }

    void SelectTab(bool login)
    {
        isLogin = login;
        signUpTab.SetSelected(!login);
        loginTab.SetSelected(login);
        usernameContainer.SetActive(AsksForUsername);
        emailContainer.SetActive(AsksForEmail);
        regionContainer.SetActive(login);
        fields.SetUpUsername(validatedUsernameField, isValid => { usernameValid = isValid; UpdateConfirmButton(); });
        fields.SetUpEmail(validatedEmailField, isValid => { emailValid = isValid; UpdateConfirmButton(); });
        fields.SetUpPassword(validatedPasswordField, isValid => { passwordValid = isValid; UpdateConfirmButton(); });
        ShowRegion();
    }

    void ShowRegion() => selectedRegionText.Content = Loca.GetAccountRegionName(selectedMarket);

    [AuthoredAction]
    public void OnRegionClicked() => ui.Open(new RegionSelectionData(selectedMarket, market =>
    {
        selectedMarket = market;
        ShowRegion();
    }));

    void OnSignedUp(AccountMessages.SignedUp answer)
    {
        SetRequestInProgress(false);
        if (!answer.Success)
            return;
        ui.Open(new AccountConfirmationData(validatedEmailField.Text, ReloadAccount), UiLayers.PopupsForeground);
        Close();
    }
}
