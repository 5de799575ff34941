using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Goes round through a list with two buttons.</summary>
public sealed class GenericSpinPickerView : Component
{
    [Authored] Text selectionLabel = null!;
    [Authored] DefaultButton leftButton = null!;
    [Authored] DefaultButton rightButton = null!;

    Func<int, string> onSelectionChanged = null!;
    int currentIndex, size;

    /// <param name="selectionChanged">Hears of each choice, and gives it a name.</param>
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
