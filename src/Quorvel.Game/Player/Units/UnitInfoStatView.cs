using Quorvel.Engine;

namespace Quorvel.Units;

/// <summary>One of a hero's stats, with an optional preview of its change.</summary>
public sealed class UnitInfoStatView : UiBehaviour
{
    [Authored] Text nameText = null!;
    [Authored] Text valueText = null!;
    [Authored] Image icon = null!;
    [Authored] Text additionalValueText = null!;
    [Authored] SceneObject highlightDecoration = null!;

    public void SetData(string name, string value, Sprite? sprite, string additionalValue = "")
    {
        nameText.Content = name;
        valueText.Content = value;
        icon.Sprite = sprite;
        SetAdditionalValue(additionalValue, showHighlight: false);
    }

    public void SetAdditionalValue(string additionalValue, bool showHighlight)
    {
        additionalValueText.Owner.SetActive(additionalValue.Length > 0);
        additionalValueText.Content = additionalValue;
        highlightDecoration.SetActive(showHighlight);
    }
}
