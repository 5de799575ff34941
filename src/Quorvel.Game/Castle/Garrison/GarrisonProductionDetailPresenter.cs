using Quorvel.Assets;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ladders;
using Quorvel.Rewards;
using Quorvel.Ui;
using RewardLine = Quorvel.Data.GarrisonProductionVO.RewardProductionVO;

namespace Quorvel.Garrison;

/// <summary>Lists the current arena's production rates, and the rewards that later arenas add.</summary>
sealed class GarrisonProductionDetailPresenter : UiPresenter
{
    [Authored] Image arenaIcon = null!;
    [Authored] Text arenaLevelText = null!;
    [Authored] RowList content = null!;

    [Inject] readonly IArenaLadderDataProvider arenas = null!;
    [Inject] readonly IGarrisonDataProvider garrison = null!;
    [Inject] readonly IconFactory icons = null!;

    public override void SetInitialData(IUiData? data)
    {
        var arena = arenas.GetMaxProgressArena();
        int level = arena.Level;
        arenaIcon.Sprite = icons.GetIconByName(arena.DefinitionId, SpriteCategories.Arena, addPrefix: true);
        arenaLevelText.SetFormatted("{0}", level);

        var current = garrison.GetGarrisonData().ProductionVO.RewardProductions.Select(line => (Line: line, FromLevel: (int?)null));
        var later = garrison.GetProductionUnlocks()
            .Where(unlock => unlock.Value > level)
            .OrderBy(unlock => unlock.Value)
            .Select(unlock => (Line: unlock.Key, FromLevel: (int?)unlock.Value));
        content.Show<GarrisonProductionDetailItemView, (RewardLine Line, int? FromLevel)>(
            [.. current, .. later], (row, entry) => row.SetData(entry.Line, entry.FromLevel));
    }
}

sealed class GarrisonProductionDetailItemView : Component
{
    [Authored] RewardView productionItem = null!;
    [Authored] Text productionRateText = null!, lockedText = null!;
    [Authored] SceneObject lockedLook = null!;

    [Inject] readonly IGarrisonDataProvider garrison = null!;

    /// <param name="requiredArenaLevel">The level of the arena that unlocks the reward; null if it is already unlocked.</param>
    public void SetData(RewardLine line, int? requiredArenaLevel)
    {
        productionItem.SetReward(line.Reward, RewardAmountPosition.None);
        lockedLook.SetActive(requiredArenaLevel is not null);
        productionRateText.Owner.SetActive(requiredArenaLevel is null);
        if (requiredArenaLevel is { } level)
            lockedText.Content = garrison.GetLockedProductionText(level);
        // Show "1 per 2 hours" rather than "0.5 per hour".
        else if (line.GenerationRate < 1)
            productionRateText.Content = garrison.GetProductionRateText(1, line.DropChance, 1 / line.GenerationRate);
        else
            productionRateText.Content = garrison.GetProductionRateText(line.GenerationRate, line.DropChance, 1);
    }
}
