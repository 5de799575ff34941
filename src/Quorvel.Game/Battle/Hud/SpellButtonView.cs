using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.Battle;

/// <summary>The button for one spell. It is full when the spell can be cast again.</summary>
public sealed class SpellButtonView : Component, ISpellOrigin
{
    [Authored] DefaultButton button = null!;
    [Authored] Image spellIcon = null!, noSpellIcon = null!, spellCooldownFill = null!, spellCooldownFillContainer = null!;
    [Authored] Sprite spellCooldownFillActive = null!, spellCooldownFillInactive = null!;
    [Authored] Text amountText = null!;
    [Authored] SceneObject readyVFX = null!;
    [Inject] readonly IconFactory iconFactory = null!;

    Action<SpellDefinition>? callback;
    bool? interactableShown;
    long? amountShown;

    public SpellDefinition? SpellDefinition { get; private set; }

    [AuthoredAction]
    public void Cast()
    {
        if (SpellDefinition is { } spell)
            callback?.Invoke(spell);
    }

    public void SetData(SpellDefinition spell, Action<SpellDefinition> onClick)
    {
        (SpellDefinition, callback) = (spell, onClick);
        ShowSpell(true);
        spellIcon.Sprite = iconFactory.GetSpellIcon(spell);
    }

    /// <summary>Called every frame, so it only applies changes.</summary>
    public void UpdateButtonState(bool interactable, bool isActiveInWave, float progress, long availableAmount)
    {
        SetInteractable(interactable);
        spellCooldownFill.FillAmount = progress;
        spellCooldownFill.Sprite = isActiveInWave ? spellCooldownFillActive : spellCooldownFillInactive;
        readyVFX.SetActive(progress >= 1 && interactable);
        if (amountShown == availableAmount)
            return;
        amountShown = availableAmount;
        amountText.Content = NumberLocalization.ToSimpleValue(availableAmount);
    }

    public void ShowEmptySlot()
    {
        Owner.SetActive(true);
        SetInteractable(false);
        ShowSpell(false);
        readyVFX.SetActive(false);
    }

    void ShowSpell(bool hasSpell)
    {
        noSpellIcon.Owner.SetActive(!hasSpell);
        spellIcon.Owner.SetActive(hasSpell);
        amountText.Owner.SetActive(hasSpell);
        spellCooldownFillContainer.Owner.SetActive(hasSpell);
    }

    void SetInteractable(bool interactable)
    {
        if (interactableShown == interactable)
            return;
        interactableShown = interactable;
        button.SetInteractable(interactable, desaturateOnDisable: true);
    }
}
