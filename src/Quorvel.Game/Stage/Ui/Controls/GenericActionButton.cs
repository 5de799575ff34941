using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>A button with one line for its action, and optionally a second one for the price.</summary>
public sealed class GenericActionButton : DefaultButton
{
    [Authored] SceneObject oneLineContent = null!;
    [Authored] SceneObject twoLineContent = null!;
    [Authored] List<Image> icons = [];
    [Authored] List<Text> mainLabels = [];
    [Authored] Text secondLine = null!;

    [Authored] public Color DefaultResourceColor { get; private set; } = Color.White;
    [Authored] public Color NotEnoughResourceColor { get; private set; } = Color.Red;

    public void ShowOneLineContent(string label, Sprite? icon = null) => Show(label, icon, hasSecondLine: false);

    public void ShowTwoLineContent(string label, string secondLineText, Sprite? icon = null)
    {
        secondLine.Content = secondLineText;
        Show(label, icon, hasSecondLine: true);
    }

    public void ShowTwoLineContent(string label, string secondLineText, Color color, Sprite? icon = null)
    {
        secondLine.Color = color;
        ShowTwoLineContent(label, secondLineText, icon);
    }

    void Show(string label, Sprite? icon, bool hasSecondLine)
    {
        foreach (var image in icons)
        {
            image.Owner.SetActive(icon is not null);
            if (icon is not null)
                image.Sprite = icon;
        }
        foreach (var text in mainLabels)
            text.Content = label;
        oneLineContent.SetActive(!hasSecondLine);
        twoLineContent.SetActive(hasSecondLine);
    }
}
