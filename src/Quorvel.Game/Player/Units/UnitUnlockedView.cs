using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.Units;

/// <summary>The card of a hero that the player owns, with its level and the progress to the next one.</summary>
public sealed class UnitUnlockedView : Component
{
    [Authored] UnitCardView unitCardView = null!;
    [Authored] Text levelText = null!;
    [Authored] ProgressBarView progressBarView = null!;

    public void SetData(UnitDefinition unit, int level, long ownedCards, long requiredCards)
    {
        unitCardView.SetUnitDefinition(unit);
        levelText.Content = NumberLocalization.ToShortLevelText(level);
        // At the maximum level, only show the number of cards: a filled bar would suggest another level.
        if (level < unit.GetMaximumCardLevel())
            progressBarView.UpdateView(ownedCards, 0, requiredCards, resource: null, showMaxAmount: true);
        else
            progressBarView.UpdateView(ownedCards, minValue: ownedCards, long.MaxValue, resource: null, showMaxAmount: false);
        SetShakeEffectEnabled(false);
    }

    public void SetShakeEffectEnabled(bool enabled) => unitCardView.SetShakeEffectEnabled(enabled);
}
