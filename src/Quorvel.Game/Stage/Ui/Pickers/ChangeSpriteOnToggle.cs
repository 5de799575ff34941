using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Passes a sprite on when the toggle on the same object is switched on.</summary>
public sealed class ChangeSpriteOnToggle : Component
{
    [Authored] Sprite? sprite;
    [Authored] ActionList<Sprite?> onToggleChanged = new();
    [Authored(From = Search.Self)] Toggle toggle = null!;

    protected override void OnEnabled() => toggle.OnValueChanged.Add(OnValueChanged);
    protected override void OnDisabled() => toggle.OnValueChanged.RemoveAll();

    void OnValueChanged(bool isOn)
    {
        if (isOn)
            onToggleChanged.Invoke(sprite);
    }
}
