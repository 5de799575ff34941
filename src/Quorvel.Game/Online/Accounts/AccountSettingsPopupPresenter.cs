using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Flags;
using Quorvel.Localization;
using Quorvel.Records;
using Quorvel.Ui;

namespace Quorvel.Online;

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

    /// <summary>Disables the button until the server tells whether the address may be changed.</summary>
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
