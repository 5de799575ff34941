using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.Accounts;

/// <summary>Lets the player change their display name.</summary>
public sealed class ChangeDisplayNamePopupPresenter : UiPresenter
{
    [Authored] GenericValidatedTextView validatedNameField = null!;
    [Authored] DefaultButton confirmButton = null!;

    [Inject] readonly IPlayerService player = null!;
    [Inject] readonly IPlayersDataProvider players = null!;
    [Inject] readonly IGameDefinitionDataProvider definitions = null!;
    [Inject] readonly ITextValidationService texts = null!;
    [Inject] readonly IDateTimeProvider time = null!;
    [Inject] readonly IMessageHubService messageHub = null!;

    public override void SetInitialData(IUiData? data)
    {
        var rules = definitions.Constants!.PlayerNameConstants;
        validatedNameField.SetData(
            isValid => confirmButton.SetInteractable(isValid, desaturateOnDisable: true),
            // The name is saved trimmed, so surrounding spaces must not count towards its length.
            name => name.Trim().Length < rules.PlayerNameMinLength ? Loca.GetText(LocaKeys.Base.Generic.ErrorTooShort) : texts.ValidateDisplayName(name),
            players.GetPlayerDisplayName() ?? "", rules.PlayerNameMinLength, rules.PlayerNameMaxLength);
    }

    protected override void OnOpened()
    {
        messageHub.Subscribe<PlayerMessages.ChangeDisplayNameResponseReceived>(OnResponseReceived, this);
        validatedNameField.Focus();
    }

    protected override void OnClosed() => messageHub.UnsubscribeAll(this);

    [AuthoredAction]
    public void OnConfirmName()
    {
        player.ChangeDisplayName(validatedNameField.Text.Trim(), time.UtcNow.ToEpochSeconds()).Forget();
        Close();
    }

    /// <summary>A game server may reject a name that passed the local validation.</summary>
    void OnResponseReceived(PlayerMessages.ChangeDisplayNameResponseReceived response)
    {
        if (response.IsValid)
            Close();
        else
            validatedNameField.ShowError(response.ErrorMessage);
    }
}
