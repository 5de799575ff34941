using Quorvel.Data;
using Quorvel.Offline;

namespace Quorvel.Ladders;

/// <summary>Saves the highest progress and the last claimed step. The current progress follows from the player's resources.</summary>
public static class SavedLadderProgress
{
    public static OfflineSavegame.LadderProgress Of(LadderProgressData progress) =>
        new() { maxAmount = progress.MaxProgress, lastClaimedStepId = progress.LastClaimedStep?.Id };

    public static void Restore(OfflineSavegame.LadderProgress? saved, LadderDefinition ladder, ILadderService service, SaveRestoration restoration)
    {
        if (saved is not { lastClaimedStepId.Length: > 0 })
            return;

        service.UpdateMaxProgress(saved.maxAmount);
        var claimed = ladder.SortedSteps.Find(step => step.Id == saved.lastClaimedStepId);
        if (claimed is null)
        {
            restoration.ReportLoss($"LadderStep missing for id '{saved.lastClaimedStepId}'");

            // Starting over would pay out every step again, so all reached steps count as claimed.
            claimed = ladder.GetUnLockedStep(saved.maxAmount);
        }

        if (claimed is not null)
            service.UpdateCurrentClaimedStep(claimed);
    }
}

sealed class ArenaLadderSaveSection(IArenaLadderDataProvider ladder, IArenaLadderService service) : IOfflineSaveSection
{
    public RestoreOrder Order => RestoreOrder.ArenaLadder;

    public void Gather(OfflineSavegame savegame) => savegame.arenaProgress = SavedLadderProgress.Of(ladder.GetLadderProgress());

    public void Restore(OfflineSavegame savegame, SaveRestoration restoration) =>
        SavedLadderProgress.Restore(savegame.arenaProgress, ladder.GetLadderDefinition(), service, restoration);
}

sealed class PveLadderSaveSection(IPveLadderDataProvider ladder, IPveLadderService service) : IOfflineSaveSection
{
    public RestoreOrder Order => RestoreOrder.PveLadder;

    public void Gather(OfflineSavegame savegame) => savegame.pveProgress = SavedLadderProgress.Of(ladder.GetLadderProgress());

    public void Restore(OfflineSavegame savegame, SaveRestoration restoration) =>
        SavedLadderProgress.Restore(savegame.pveProgress, ladder.GetLadderDefinition(), service, restoration);
}
