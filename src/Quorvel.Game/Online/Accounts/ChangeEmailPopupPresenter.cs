using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.Online;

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
