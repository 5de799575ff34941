using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>A red dot, with a number if needed, that marks something new.</summary>
public sealed class NotificationBubbleView : Component
{
    public enum NotificationPriority
    {
        Default = 0,
        Important = 1,
    }

    [Authored] Image notificationImage = null!;
    [Authored] Text numberText = null!;
    [Authored] Sprite? notificationSpriteDefault;
    [Authored] Sprite? notificationSpriteImportant;

    /// <summary>Larger numbers are shown as this one. 0: no limit.</summary>
    [Authored] int maxNumber;

    public void SetColor(NotificationPriority priority) =>
        notificationImage.Sprite = priority == NotificationPriority.Important ? notificationSpriteImportant : notificationSpriteDefault;

    public void ShowNumber(bool active, int amount)
    {
        numberText.Owner.SetActive(active);
        if (active)
            SetNumber(amount);
    }

    /// <summary>Shows an exclamation mark instead of a number.</summary>
    public void ShowMark()
    {
        numberText.Owner.SetActive(true);
        numberText.Content = "!";
    }

    public void SetNumber(int amount)
    {
        if (maxNumber > 0)
            amount = Math.Min(amount, maxNumber);
        notificationImage.Owner.SetActive(true);
        numberText.Owner.SetActive(true);
        if (amount == 0)
            numberText.Content = "";
        else
            numberText.SetFormatted("{0}", amount);
    }
}
