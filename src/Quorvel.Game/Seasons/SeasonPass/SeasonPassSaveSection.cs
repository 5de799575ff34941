using Quorvel.Core;
using Quorvel.Ladders;
using Quorvel.Offline;

namespace Quorvel.SeasonPass;

/// <summary>The season and both of its ladders. They are restored together, because an expired season resets all three.</summary>
sealed class SeasonPassSaveSection(
    ISeasonPassLadderDataProvider seasonPass,
    ISeasonPassService service,
    ISeasonPassFreeLadderDataProvider free,
    ISeasonPassFreeLadderService freeService,
    ISeasonPassPremiumLadderDataProvider premium,
    ISeasonPassPremiumLadderService premiumService) : IOfflineSaveSection
{
    public RestoreOrder Order => RestoreOrder.SeasonPass;

    public void Gather(OfflineSavegame savegame)
    {
        savegame.season = new()
        {
            id = seasonPass.GetSeasonName(),
            iteration = seasonPass.GetSeasonIteration(),
            endDateEpoch = seasonPass.GetEndTime().ToEpochSeconds(),
        };
        savegame.freeSeasonPassProgress = SavedLadderProgress.Of(free.GetLadderProgress());
        savegame.premiumSeasonPassProgress = SavedLadderProgress.Of(premium.GetLadderProgress());
    }

    public void Restore(OfflineSavegame savegame, SaveRestoration restoration)
    {
        SavedLadderProgress.Restore(savegame.freeSeasonPassProgress, free.GetLadderDefinition(), freeService, restoration);
        SavedLadderProgress.Restore(savegame.premiumSeasonPassProgress, premium.GetLadderDefinition(), premiumService, restoration);
        if (savegame.season is not { id.Length: > 0 } saved)
            return;

        service.SetSeason(saved.id, saved.iteration, DateTimeExtensions.FromEpochSeconds(saved.endDateEpoch));
        if (seasonPass.IsSeasonExpired())
            service.RequestSeasonPass(null);
    }
}
