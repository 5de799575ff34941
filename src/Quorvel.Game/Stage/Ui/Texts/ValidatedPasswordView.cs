using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>A password field whose text the player can reveal.</summary>
public sealed class ValidatedPasswordView : GenericValidatedTextView
{
    [Authored] Sprite showPasswordSprite = null!;
    [Authored] Sprite hidePasswordSprite = null!;
    [Authored] Image togglePasswordImage = null!;

    /// <summary>Hides a password that was revealed before.</summary>
    protected override void OnEnabled() => Show(ContentType.Password);

    [AuthoredAction]
    public void TogglePasswordVisibility() => Show(ContentType == ContentType.Password ? ContentType.Standard : ContentType.Password);

    void Show(ContentType type)
    {
        ContentType = type;
        togglePasswordImage.Sprite = type == ContentType.Password ? showPasswordSprite : hidePasswordSprite;
    }
}
