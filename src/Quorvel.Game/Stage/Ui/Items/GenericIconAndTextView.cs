using Quorvel.Engine;

namespace Quorvel.Ui;

public sealed class GenericIconAndTextView : Component
{
    [Authored] Image image = null!;
    [Authored] Text label = null!;

    /// <summary>Set it before calling <see cref="SetData"/>. Cleared when the view is disabled.</summary>
    public Action? ClickAction { get; set; }

    public void SetData(Sprite? icon, string text)
    {
        image.Sprite = icon;
        // Without an action, touches pass through to what lies below.
        image.RaycastTarget = ClickAction is not null;
        SetText(text);
    }

    public void SetText(string text)
    {
        label.Enabled = text.Length > 0;
        if (label.Enabled)
            label.Content = text;
    }

    [AuthoredAction] public void Click() => ClickAction?.Invoke();

    protected override void OnDisabled() => ClickAction = null;
}
