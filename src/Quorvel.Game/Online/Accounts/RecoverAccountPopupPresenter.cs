using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.Online;

/// <summary>Accepts a recovery code sent by support. No server issues any yet, so all codes are rejected.</summary>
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
