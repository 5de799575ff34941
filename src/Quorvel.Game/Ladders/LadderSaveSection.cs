using Quorvel.Offline;

namespace Quorvel.Ladders;

/// <summary>The highest that the player has reached, and what he has claimed; where he stands now follows from his resources.</summary>
abstract class LadderSaveSection(ILadderDataProvider ladder, ILadderService ladderService) : IOfflineSaveSection
{
    public abstract RestoreOrder Order { get; }

    protected abstract ref OfflineSavegame.LadderProgress? MemberOf(OfflineSavegame savegame);

    public void Gather(OfflineSavegame savegame)
    {
        var progress = ladder.GetLadderProgress();
        MemberOf(savegame) = new() { maxAmount = progress.MaxProgress, lastClaimedStepId = progress.LastClaimedStep?.Id };
    }

    public void Restore(OfflineSavegame savegame, SaveRestoration restoration)
    {
        if (MemberOf(savegame) is not { lastClaimedStepId.Length: > 0 } saved)
            return;
        ladderService.UpdateMaxProgress(saved.maxAmount);
        var claimed = ladder.GetLadderSteps().Find(step => step.Id == saved.lastClaimedStepId);
        if (claimed is null)
        {
            restoration.ReportLoss($"LadderStep missing for id '{saved.lastClaimedStepId}'");

            // The start of the ladder would pay for every step once more, so what was reached counts as claimed.
            claimed = ladder.GetLadderDefinition().GetUnLockedStep(saved.maxAmount);
        }

        if (claimed is not null)
            ladderService.UpdateCurrentClaimedStep(claimed);
    }
}

sealed class ArenaLadderSaveSection(IArenaLadderDataProvider ladder, IArenaLadderService service) : LadderSaveSection(ladder, service)
{
    public override RestoreOrder Order => RestoreOrder.ArenaLadder;
    protected override ref OfflineSavegame.LadderProgress? MemberOf(OfflineSavegame savegame) => ref savegame.arenaProgress;
}

sealed class PveLadderSaveSection(IPveLadderDataProvider ladder, IPveLadderService service) : LadderSaveSection(ladder, service)
{
    public override RestoreOrder Order => RestoreOrder.PveLadder;
    protected override ref OfflineSavegame.LadderProgress? MemberOf(OfflineSavegame savegame) => ref savegame.pveProgress;
}
