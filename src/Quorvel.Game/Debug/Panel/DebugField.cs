using Quorvel.Engine;

namespace Quorvel.Debug;

/// <summary>Shows a number, a text or a choice: its name, and the value between two buttons.</summary>
sealed class DebugField : Component
{
    [Authored] Text label = null!;
    [Authored] InputField input = null!;
    [Authored] DebugButton less = null!;
    [Authored] DebugButton more = null!;

    DebugValueEntry? entry;

    protected override void OnCreated()
    {
        // Set while typing, so that a button pressed next uses the new value.
        input.OnValueChanged.Add(text => entry?.TrySet(text));
        input.OnSubmit.Add(text =>
        {
            if (entry is not null)
                DebugPanel.Instance.Set(entry, text);
        });
    }

    /// <summary>Shows a read-only value.</summary>
    internal void Show(string name, string value) => Show(name, value, null);

    internal void Show(DebugValueEntry shown) => Show(shown.Name, shown.Text, shown);

    void Show(string name, string value, DebugValueEntry? shown)
    {
        (entry, label.Content) = (shown, name);
        if (!input.IsFocused)
            input.SetWithoutNotify(value);
        input.Interactable = shown is { IsReadOnly: false };
        foreach (var (button, text, direction) in (ReadOnlySpan<(DebugButton, string, int)>)[(less, "-", -1), (more, "+", 1)])
        {
            button.Owner.SetActive(shown is { HasSteps: true });
            if (shown is not null)
                button.Show(text, DebugPanelView.Plain, () => DebugPanel.Instance.Run(shown, () => shown.Step(direction)));
        }
    }
}
