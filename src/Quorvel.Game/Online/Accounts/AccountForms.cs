using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Flags;
using Quorvel.Localization;
using Quorvel.Records;
using Quorvel.Ui;

namespace Quorvel.Online;

/// <summary>Sets up the fields of all forms about accounts alike. Their limits stand in the game design.</summary>
sealed class AccountFields(ITextValidationService texts, IGameDefinitionDataProvider definitions, IFeatureFlagsDataProvider flags)
{
    /// <summary>This server knows players by their address alone.</summary>
    public bool IsUsernameRemoved => flags.IsFeatureFlagActive(FeatureFlags.Removeusername);

    public void SetUpEmail(GenericValidatedTextView field, Action<bool> onValidated, int minLength = 0) =>
        field.SetData(onValidated, texts.ValidateEmail, "", minLength, 0);

    public void SetUpUsername(GenericValidatedTextView field, Action<bool> onValidated)
    {
        var limits = definitions.GetOrCreate<TextValidationConfigurationDefinition>("USERNAME");
        field.SetData(onValidated, texts.ValidateUsername, "", limits.MinLength, limits.MaxLength);
    }

    /// <param name="validate">For those who ask twice.</param>
    public void SetUpPassword(GenericValidatedTextView field, Action<bool> onValidated, Func<string, string>? validate = null)
    {
        var limits = definitions.GetOrCreate<TextValidationConfigurationDefinition>("PASSWORD");
        SetUpPassword(field, onValidated, limits.MinLength, limits.MaxLength, validate);
    }

    public void SetUpPassword(GenericValidatedTextView field, Action<bool> onValidated, int minLength, int maxLength, Func<string, string>? validate = null)
    {
        field.SetData(onValidated, validate ?? (text => texts.ValidatePassword(text, null)), "", minLength, maxLength, hideCharacterLimitLabel: true);
    }
}

/// <summary>A form that is sent once, and waits for the answer. What was typed does not outlive it.</summary>
public abstract class AccountFormPresenter : UiPresenter
{
    [Authored] protected readonly DefaultButton confirmButton = null!;

    [Inject] private protected readonly AccountFields fields = null!;
    [Inject] protected readonly IMessageHubService messageHub = null!;
    [Inject] protected readonly IUiService ui = null!;
    [Inject] protected readonly IApplicationService application = null!;

    protected bool RequestInProgress { get; private set; }

    protected abstract bool IsValid { get; }
    protected abstract IEnumerable<GenericValidatedTextView> Fields { get; }

    protected void UpdateConfirmButton() => confirmButton.SetInteractable(IsValid && !RequestInProgress, desaturateOnDisable: true);

    protected void SetRequestInProgress(bool isInProgress)
    {
        RequestInProgress = isInProgress;
        UpdateConfirmButton();
    }

    protected override void OnClosed()
    {
        messageHub.UnsubscribeAll(this);
        RequestInProgress = false;
        foreach (var field in Fields)
            field.Text = "";
    }

    /// <summary>The game begins anew with what has changed.</summary>
    protected void ReloadAccount() => application.Reload(ReloadReason.AccountUpdate, () => application.IsReloadScheduled = false);

    protected void Tell(string title, string message, Action? onRead) => ui.Open(new GenericDecisionUiData
    {
        Title = title, Message = message, Buttons = [new GenericDecisionUiData.ButtonData(Loca.GetText(LocaKeys.Base.Generic.Ok), onRead)],
    });

    [AuthoredAction] public void OnConfirm() => SetRequestInProgress(true);
}

public sealed class ChangeEmailPopupPresenter : AccountFormPresenter
{
    [Authored] GenericValidatedTextView validatedEmailField = null!;
    [Authored] GenericValidatedTextView validatedPasswordField = null!;

    bool emailValid, passwordValid;

    protected override bool IsValid => emailValid && passwordValid;
    protected override IEnumerable<GenericValidatedTextView> Fields => [validatedEmailField, validatedPasswordField];

    protected override void OnOpened()
    {
        messageHub.Subscribe<AccountMessages.EmailChanged>(OnAnswered, this);
        fields.SetUpEmail(validatedEmailField, isValid => { emailValid = isValid; UpdateConfirmButton(); });
        fields.SetUpPassword(validatedPasswordField, isValid => { passwordValid = isValid; UpdateConfirmButton(); });
    }

    void OnAnswered(AccountMessages.EmailChanged answer)
    {
        SetRequestInProgress(false);
        if (!answer.Success)
            return;
        string address = Text.Escape(validatedEmailField.Text);
        Tell(
            Loca.GetText(LocaKeys.Base.ChangeEmail.SuccessTitle),
            $"{Loca.GetText(LocaKeys.Base.ChangeEmail.SuccessMessage, [address])}\n\n{Loca.GetText(LocaKeys.Base.ChangeEmail.SuccessDescription)}", onRead: null);
        Close();
    }
}

public sealed class ChangePasswordPopupPresenter : AccountFormPresenter
{
    [Authored] GenericValidatedTextView validatedPasswordField = null!;
    [Authored] GenericValidatedTextView validatedRepeatedPasswordField = null!;

    [Inject] readonly ITextValidationService texts = null!;

    bool isLastChangeValid;

    protected override bool IsValid => isLastChangeValid;
    protected override IEnumerable<GenericValidatedTextView> Fields => [validatedPasswordField, validatedRepeatedPasswordField];

    protected override void OnOpened()
    {
        messageHub.Subscribe<AccountMessages.PasswordChanged>(OnAnswered, this);
        foreach (var field in Fields)
            fields.SetUpPassword(field, OnValidated, _ => texts.ValidatePassword(validatedPasswordField.Text, validatedRepeatedPasswordField.Text));
    }

    void OnValidated(bool isValid)
    {
        isLastChangeValid = isValid;
        UpdateConfirmButton();
    }

    void OnAnswered(AccountMessages.PasswordChanged answer)
    {
        SetRequestInProgress(false);
        if (!answer.Success)
            return;
        Tell(Loca.GetText(LocaKeys.Base.Generic.Info), Loca.GetText(LocaKeys.Base.ChangePasswordPopup.PasswordUpdatedMessage), ReloadAccount);
        Close();
    }
}

/// <summary>Makes an account, or enters one.</summary>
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

    /// <summary>Who signs up gives both; who logs in gives what this server knows him by.</summary>
    bool AsksForUsername => !fields.IsUsernameRemoved;
    bool AsksForEmail => !isLogin || fields.IsUsernameRemoved;

    protected override bool IsValid => passwordValid && (!AsksForUsername || usernameValid) && (!AsksForEmail || emailValid);
    protected override IEnumerable<GenericValidatedTextView> Fields => [validatedUsernameField, validatedEmailField, validatedPasswordField];

    protected override void OnLoaded()
    {
        signUpTab.OnClick += _ => SelectTab(login: false);
        loginTab.OnClick += _ => SelectTab(login: true);
    }

    protected override void OnOpening()
    {
        messageHub.Subscribe<AccountMessages.SignedUp>(OnSignedUp, this);
        SelectTab(login: false);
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
