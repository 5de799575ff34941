using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Cycles through a list of options with two buttons.</summary>
public sealed class GenericSpinPickerView : Component
{
    [Authored] Text selectionLabel = null!;
    [Authored] DefaultButton leftButton = null!;
    [Authored] DefaultButton rightButton = null!;

    Func<int, string> onSelectionChanged = null!;
    int currentIndex, size;

    /// <param name="selectionChanged">Called with the index of each selection. Returns its label.</param>
    public void SetData(Func<int, string> selectionChanged, int count, int index, bool areButtonsActive)
    {
        (onSelectionChanged, size) = (selectionChanged, count);
        SetButtonsActive(areButtonsActive);
        Select(index);
    }

    public void SetButtonsActive(bool active) => leftButton.Interactable = rightButton.Interactable = active;

    [AuthoredAction] public void OnLeft() => Select((currentIndex + size - 1) % size);
    [AuthoredAction] public void OnRight() => Select((currentIndex + 1) % size);

    void Select(int index)
    {
        currentIndex = index;
        selectionLabel.Content = onSelectionChanged(index);
    }
}
