using Quorvel.Engine;
using Quorvel.Localization;

namespace Quorvel.Ui;

/// <summary>An input field that validates its text while the player types.</summary>
public class GenericValidatedTextView : Component
{
    [Authored] InputField textField = null!;
    [Authored] Text? characterLimitLabel;
    [Authored] Text errorText = null!;

    /// <summary>Shown together with an error message.</summary>
    [Authored] SceneObject[] errorMarks = [];

    Action<bool>? onTextChange;
    Func<string, string>? onValidateText;
    int minLength, maxLength;

    public string Text { get => textField.Text; set => textField.Text = value; }

    public ContentType ContentType
    {
        get => textField.ContentType;
        set
        {
            textField.ContentType = value;
            textField.RefreshDisplay();
        }
    }

    /// <param name="onTextChange">Called with whether the text is valid, after each change and once immediately.</param>
    /// <param name="onValidateText">Returns an error message, or an empty string if the text is valid.</param>
    /// <param name="minLength">0: no limit, as with <paramref name="maxLength"/>.</param>
    public void SetData(
        Action<bool>? onTextChange, Func<string, string>? onValidateText, string initialText, int minLength, int maxLength, bool hideCharacterLimitLabel = false)
    {
        (this.onTextChange, this.onValidateText, this.minLength, this.maxLength) = (onTextChange, onValidateText, minLength, maxLength);
        textField.CharacterLimit = maxLength;
        textField.SetWithoutNotify(initialText);
        ShowError("");
        characterLimitLabel?.Owner.SetActive(maxLength > 0 && !hideCharacterLimitLabel);
        OnTextChanged(textField.Text);
    }

    public void ShowError(string errorMessage)
    {
        errorText.Content = errorMessage;
        foreach (var mark in errorMarks)
            mark.SetActive(errorMessage.Length > 0);
    }

    [AuthoredAction] public void Focus() => textField.Focus();

    protected override void OnCreated() => textField.OnValueChanged.Add(OnTextChanged);

    void OnTextChanged(string text)
    {
        string error = onValidateText?.Invoke(text) ?? "";
        bool tooShort = text.Length < minLength, tooLong = maxLength > 0 && text.Length > maxLength;

        // An empty field may be invalid, but shows no error yet.
        ShowError(text.Length == 0 ? ""
            : tooLong ? Loca.GetText(LocaKeys.Base.Generic.ErrorTooLong)
            : tooShort ? Loca.GetText(LocaKeys.Base.Generic.ErrorTooShort)
            : error);
        if (maxLength > 0 && characterLimitLabel is not null)
            characterLimitLabel.Content = Loca.GetText(LocaKeys.Base.ChangeDisplayNamePopup.CharacterLimit, [text.Length, maxLength]);
        onTextChange?.Invoke(error.Length == 0 && !tooShort && !tooLong);
    }
}
