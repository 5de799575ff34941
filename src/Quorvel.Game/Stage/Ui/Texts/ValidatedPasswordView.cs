using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Hides what is typed, unless the player wants to see it.</summary>
public sealed class ValidatedPasswordView : GenericValidatedTextView
{
    [Authored] Sprite showPasswordSprite = null!;
    [Authored] Sprite hidePasswordSprite = null!;
    [Authored] Image togglePasswordImage = null!;

    /// <summary>A password that was made readable is hidden again the next time.</summary>
    protected override void OnEnabled() => Show(ContentType.Password);

    [AuthoredAction]
    public void TogglePasswordVisibility() => Show(ContentType == ContentType.Password ? ContentType.Standard : ContentType.Password);

    void Show(ContentType type)
    {
        ContentType = type;
        togglePasswordImage.Sprite = type == ContentType.Password ? showPasswordSprite : hidePasswordSprite;
    }
}
