using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Spells;

/// <summary>A slot for an equipped spell.</summary>
public sealed class SpellSlotView : Component
{
    const string Calling = "a_ui_spell_slot_shake", Idle = "a_ui_spell_slot_idle";

    [Authored] Image icon = null!;
    [Authored] ClipPlayer callToAction = null!, steam = null!;

    int slotIndex;
    Action<int>? onClick;

    /// <summary>The position of the slot's bottle, even while it is hidden.</summary>
    public RectTransform Place => icon.Rect;

    public void Setup(int index, Action<int> onSlotClicked) => (slotIndex, onClick) = (index, onSlotClicked);

    public void ShowSpell(Sprite? sprite)
    {
        icon.Owner.SetActive(sprite is not null);
        if (sprite is not null)
            icon.Sprite = sprite;
    }

    public void Land()
    {
        icon.Transform.Land();
        steam.Play();
    }

    public void CallForSpell(bool calls) => callToAction.Play(calls ? Calling : Idle);

    [AuthoredAction] public void Click() => onClick?.Invoke(slotIndex);
}
