using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.Accounts;

/// <summary>The player says what he is called.</summary>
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
            // Blanks around the name are not kept, so they do not make it longer.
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

    /// <summary>A game server may know better.</summary>
    void OnResponseReceived(PlayerMessages.ChangeDisplayNameResponseReceived response)
    {
        if (response.IsValid)
            Close();
        else
            validatedNameField.ShowError(response.ErrorMessage);
    }
}
