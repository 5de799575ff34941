using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Ui;
using Quorvel.Units;

namespace Quorvel.Battle;

/// <summary>The card of a kind of unit that can be upgraded.</summary>
public sealed class UnitManaPowerUpView : Component
{
    /// <summary>Null if the card is already shown above.</summary>
    [Authored] UnitCardView? unitCardView;
    [Authored] Text manaPowerUpLevel = null!, manaPowerUpCost = null!;
    [Authored] SceneObject manaPowerUpIcon = null!;
    [Authored] DefaultButton button = null!;
    [Authored] ClipPlayer levelChange = null!;

    /// <summary>Shown while the next level can be bought.</summary>
    [Authored] SceneObject canBuyBadge = null!;

    Action<UnitDefinition>? onClickCallback;

    public UnitDefinition? UnitDefinition { get; private set; }

    internal static string MaxLevelText => Loca.GetText(LocaKeys.Features.Battle.Generic.MaxLevel);

    internal static string GetLevelText(int manaLevel) =>
        Loca.GetText(LocaKeys.Features.Battle.Generic.ShortLevel) + NumberLocalization.ToSimpleValue(manaLevel);

    public void Initialize(UnitDefinition definition, int manaLevel, int manaCost, Action<UnitDefinition> onClick)
    {
        (UnitDefinition, onClickCallback) = (definition, onClick);
        unitCardView?.SetUnitDefinition(definition);
        UpdateLevel(manaLevel, manaCost, canPurchase: true);
    }

    /// <summary>At the highest level, the price is hidden and the button disabled, but the card keeps its colours.</summary>
    public void SetMaxState(bool isMaxed)
    {
        manaPowerUpCost.Owner.SetActive(!isMaxed);
        manaPowerUpIcon.SetActive(!isMaxed);
        if (!isMaxed)
            return;
        canBuyBadge.SetActive(false);
        button.SetInteractable(false, desaturateOnDisable: false);
        button.SetDesaturatedViewState(isInteractable: true);
        manaPowerUpLevel.Content = MaxLevelText;
    }

    public void UpdateLevel(int manaLevel, int manaCost, bool canPurchase)
    {
        SetMaxState(isMaxed: false);
        manaPowerUpLevel.Content = GetLevelText(manaLevel);
        manaPowerUpCost.Content = NumberLocalization.ToSimpleValue(manaCost);
        SetActiveState(canPurchase);
        SetAffordable(canPurchase);
    }

    public void ShowPurchase() => levelChange.Play();

    public void SetActiveState(bool canPurchase)
    {
        button.SetInteractable(canPurchase, desaturateOnDisable: true);
        canBuyBadge.SetActive(canPurchase);
    }

    public void SetAffordable(bool isAffordable) => manaPowerUpCost.SetAffordable(isAffordable);

    [AuthoredAction]
    public void Buy()
    {
        if (UnitDefinition is not null)
            onClickCallback?.Invoke(UnitDefinition);
    }
}
