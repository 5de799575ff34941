using Quorvel.Engine;

namespace Quorvel.Ui;

public sealed class GenericIconAndTextView : Component
{
    [Authored] Image image = null!;
    [Authored] Text label = null!;
    [Authored] DefaultButton? button;

    /// <summary>Set it before the data; it holds until the view is switched off.</summary>
    public Action? ClickAction { get; set; }

    public void SetData(Sprite? icon, string text)
    {
        image.Sprite = icon;
        SetText(text);
        if (button is null)
            return;
        button.OnClick.RemoveAll();
        button.Enabled = image.RaycastTarget = ClickAction is not null;
        if (ClickAction is { } action)
            button.OnClick.Add(action);
    }

    public void SetText(string text)
    {
        label.Enabled = text.Length > 0;
        if (label.Enabled)
            label.Content = text;
    }

    protected override void OnDisabled() => ClickAction = null;
}
