using Nakama;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Online;

/// <summary>The e-mail login of an online start.</summary>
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

    /// <summary>The start can't continue without a login.</summary>
    async Task CloseIfAuthenticated()
    {
        if (await client.IsAuthenticated())
            Close();
    }
}
