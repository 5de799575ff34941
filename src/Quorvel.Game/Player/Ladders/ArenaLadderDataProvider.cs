using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Data.Tasks;
using Quorvel.Localization;

namespace Quorvel.Ladders;

public sealed class ArenaLadderDataProvider(ArenaLadderModel model, IGameDefinitionDataProvider definitions)
    : LadderDataProvider<ArenaLadderModel>(model), IArenaLadderDataProvider
{
    readonly Dictionary<ArenaDefinition, List<UnitDefinition>> unitUnlocks = [];

    IEnumerable<LadderStep> ArenaSteps => GetLadderSteps().Where(IsArena);

    public List<UnitDefinition> GetUnitUnlocks(ArenaDefinition arena)
    {
        if (!unitUnlocks.TryGetValue(arena, out var units))
            unitUnlocks[arena] = units = [.. definitions.GetAll<UnitDefinition>().Where(unit => unit.ArenaUnlockId == arena.DefinitionId)];
        return units;
    }

    public List<PowerUpDefinition> GetPowerUpUnlocks(long trophyAmount) =>
        [.. definitions.GetAll<PowerUpDefinition>().Where(powerUp => powerUp.UnlockTrophies == trophyAmount)];

    public List<SpellDefinition> GetSpellUnlocks(long trophyAmount) =>
        [.. definitions.GetAll<SpellDefinition>().Where(spell => spell.UnlockTrophies == trophyAmount)];

    public List<RoomDefinition> GetRoomUnlocks(long trophyAmount) =>
        [.. definitions.GetAll<RoomDefinition>().Where(room => room.GetRoomLevel(1)?.RequiredTrophyAmount == trophyAmount)];

    public List<QuestsTabType> GetQuestTypeUnlocks(long trophyAmount) =>
        [.. Enum.GetValues<QuestsTabType>().Where(type => definitions.GetRequiredTrophies(type) == trophyAmount)];

    public long GetLastArenaTargetRank() => GetLastClaimedArenaStep().RequiredResourceAmount;

    public long GetNextArenaTargetRank() =>
        (ArenaSteps.FirstOrDefault(step => step.RequiredResourceAmount > Progress.MaxProgress || IsUnclaimed(step)) ?? GetLadderSteps()[0])
        .RequiredResourceAmount;

    public UnlockMilestoneReward? GetLastClaimedArenaReward() => GetLastClaimedArenaStep().Rewards[0] as UnlockMilestoneReward;

    public string GetArenaTitle(ArenaDefinition arena) => GetArenaTitle(arena.Level);
    public string GetArenaTitle(int arenaLevel) => Loca.GetText(LocaKeys.Features.Ladder.ArenaLadder.arena_title, [arenaLevel]);
    public string GetArenaName(ArenaDefinition arena) => Loca.GetText($"{LocaKeys.Features.Ladder.ArenaLadder.ArenaLadderKey}.{arena.DefinitionId}_name");
    public ArenaDefinition GetDefinitionForArena(string arenaId) => definitions.Get<ArenaDefinition>(arenaId);

    public ArenaDefinition GetMaxProgressArena() => GetArenaByProgress(Progress.MaxProgress);
    public ArenaDefinition GetCurrentProgressArena() => GetArenaByProgress(Progress.CurrentProgress);
    public LadderStep GetCurrentProgressArenaStep() => GetArenaStepByProgress(Progress.CurrentProgress);

    public ArenaDefinition GetArenaByProgress(long progress) =>
        GetDefinitionForArena(((UnlockMilestoneReward)GetArenaStepByProgress(progress).Rewards[0]).MilestoneId);

    public bool IsArena(LadderStep step) => ArenaLadderModel.IsArena(step);
    public bool HasPlayerReachedArena(string arenaId) => GetMaxProgressArena().Level >= GetDefinitionForArena(arenaId).Level;

    public long GetProgressForArena(ArenaDefinition arena) =>
        ArenaSteps.FirstOrDefault(step => ((UnlockMilestoneReward)step.Rewards[0]).MilestoneId == arena.DefinitionId)?.RequiredResourceAmount ?? -1;

    public int GetNumberOfUnClaimedSteps() => GetLadderSteps()
        .TakeWhile(step => step.RequiredResourceAmount <= Progress.CurrentProgress)
        .Count(step => !Progress.IsClaimed(step));

    public bool DoTrophiesUnlockArena(long trophies) => ArenaSteps.Any(step => step.RequiredResourceAmount == trophies);

    public bool HasReachedLastLadderStep(long progress) => Model.LadderDefinition.GetUnLockedStep(Progress.MaxProgress) is { NextStep: null };

    public string GetKitchenStageId(long trophyAmount)
    {
        // A loop instead of LINQ: the arena ladder calls this for each row that scrolls into view.
        KitchenStageDefinition? reached = null;
        foreach (var stage in definitions.GetAll<KitchenStageDefinition>())
        {
            if (stage.UnlockTrophies <= trophyAmount && !(stage.UnlockTrophies < reached?.UnlockTrophies))
                reached = stage;
        }

        return reached?.DefinitionId ?? KitchenStageDefinition.First;
    }

    LadderStep GetArenaStepByProgress(long progress) =>
        ArenaSteps.LastOrDefault(step => step.RequiredResourceAmount <= progress) ?? GetLadderSteps()[0];

    LadderStep GetLastClaimedArenaStep() => ArenaSteps
        .TakeWhile(step => !IsUnclaimed(step) && step.RequiredResourceAmount <= Progress.MaxProgress)
        .LastOrDefault() ?? GetLadderSteps()[0];

    bool IsUnclaimed(LadderStep step) => step.RequiredResourceAmount >= Progress.NextClaimableStep?.RequiredResourceAmount;
}
