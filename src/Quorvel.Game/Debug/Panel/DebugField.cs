using Quorvel.Engine;

namespace Quorvel.Debug;

/// <summary>A number, a text or a choice: its name, and the value between two buttons.</summary>
sealed class DebugField : Component
{
    [Authored] Text label = null!;
    [Authored] InputField input = null!;
    [Authored] DebugButton less = null!;
    [Authored] DebugButton more = null!;

    DebugValueEntry? entry;

    protected override void OnCreated()
    {
        // While it is typed: a tap on the next button finds it.
        input.OnValueChanged.Add(text => entry?.TrySet(text));
        input.OnSubmit.Add(text =>
        {
            if (entry is not null)
                DebugPanel.Instance.Set(entry, text);
        });
    }

    /// <summary>Something that can only be read.</summary>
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
