using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.Online;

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
