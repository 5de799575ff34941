using System.Globalization;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.Spells;

/// <summary>A spell in a list, with its available amount.</summary>
public sealed class SpellCollectionItemView : UiBehaviour, ILockableCollectionItem<SpellDefinition>
{
    [Authored] List<Image> icons = [];
    [Authored] Text nameText = null!;
    [Authored] Text amountText = null!;
    [Authored] Text unlockTrophiesText = null!;
    [Authored] ObjectStateSelector rarityFrame = null!;
    [Authored] ObjectStateSelector stateSelector = null!;
    [Authored] string lockedStateName = "Locked";
    [Authored] string unlockedStateName = "Unlocked";
    [Authored] SceneObject equippedIndicator = null!;

    Action<SpellCollectionItemView>? onClick;

    public SpellDefinition Definition { get; private set; } = null!;
    public bool Unlocked { get; private set; }

    public void Setup(
        SpellDefinition spellDefinition, Sprite? icon, long availableAmount, bool isUnlocked, bool showSpellEquippedIndicator,
        Action<SpellCollectionItemView>? onClickAction)
    {
        (Definition, Unlocked, onClick) = (spellDefinition, isUnlocked, onClickAction);
        rarityFrame.SetState(spellDefinition.SpellRarity.ToString());
        stateSelector.SetState(isUnlocked ? unlockedStateName : lockedStateName);
        nameText.Content = spellDefinition.GetLocalizedName();
        unlockTrophiesText.Content = spellDefinition.UnlockTrophies.ToString(CultureInfo.CurrentCulture);
        amountText.Content = NumberLocalization.ToSimpleValue(availableAmount);
        equippedIndicator.SetActive(showSpellEquippedIndicator);
        foreach (var image in icons)
            image.Sprite = icon;
    }

    /// <summary>Updates the amount with an animation.</summary>
    public void SetAvailableAmount(long amount)
    {
        amountText.Content = NumberLocalization.ToSimpleValue(amount);
        amountText.Transform.Land();
    }

    [AuthoredAction] public void Click() => onClick?.Invoke(this);
}
