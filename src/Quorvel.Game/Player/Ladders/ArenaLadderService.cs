using System.Globalization;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Data.Tasks;

namespace Quorvel.Ladders;

public interface IArenaLadderService : ILadderService;

public sealed class ArenaLadderService(
    ArenaLadderModel model,
    IMessageHubService messageHub,
    IRewardService rewardService,
    IResourcesDataProvider resources,
    IPlayerService playerService,
    IArenaLadderDataProvider arenaLadder) : LadderService(model, messageHub, rewardService, resources), IArenaLadderService
{
    /// <summary>Also updates the castle's stage, which depends on the highest progress ever reached.</summary>
    public override void UpdateMaxProgress(long maxProgress)
    {
        base.UpdateMaxProgress(maxProgress);
        playerService.ChangeKitchenStage(arenaLadder.GetKitchenStageId(maxProgress));
    }
}

/// <summary>Also adds everything that unlocks with trophies to the ladder, so that players can see it in advance.</summary>
sealed class ArenaLadderListener(
    IMessageHubService messageHub,
    IArenaLadderService ladderService,
    IArenaLadderDataProvider arenaLadder,
    IGameDefinitionDataProvider definitions) : LadderListener(messageHub, ladderService, arenaLadder)
{
    readonly IMessageHubService hub = messageHub;

    public override void Initialize()
    {
        base.Initialize();
        hub.Subscribe<LadderMessages.LadderStepClaimedMessage>(OnLadderStepClaimed, this);
        hub.Subscribe<GameDesignMessages.GameDesignDefinitionUpdated>(_ => InsertUnlocks(), this);
    }

    void OnLadderStepClaimed(LadderMessages.LadderStepClaimedMessage message)
    {
        var ladder = arenaLadder.GetLadderDefinition();
        if (message.LadderDefinition == ladder
            && arenaLadder.GetLadderProgress().LastClaimedStep is { } step
            && arenaLadder.IsArena(step)
            && arenaLadder.GetLastClaimedArenaReward() is { } arena)
            hub.Publish(new ArenaMessages.NewArenaReachedMessage(arenaLadder.GetDefinitionForArena(arena.MilestoneId)));
    }

    void InsertUnlocks()
    {
        var ladder = arenaLadder.GetLadderDefinition();
        var steps = ladder.SortedSteps;
        steps = Insert(steps, definitions.GetAll<PowerUpDefinition>()
            .Select(powerUp => CreateStep(powerUp.UnlockTrophies, new UnlockPowerUpReward(powerUp, default))));
        steps = Insert(steps, definitions.GetAll<SpellDefinition>()
            .Select(spell => CreateStep(spell.UnlockTrophies, new UnlockSpellReward(spell, default))));
        steps = Insert(steps, definitions.GetAll<RoomDefinition>()
            .Select(room => CreateStep(room.GetRoomLevel(1)!.RequiredTrophyAmount, new UnlockRoomReward(room, default))));
        steps = Insert(steps, Enum.GetValues<QuestsTabType>()
            .DistinctBy(type => definitions.GetRequiredTrophies(type))
            .Select(type => CreateStep(definitions.GetRequiredTrophies(type), new UnlockQuestTypeReward(type, default))));

        for (var i = 0; i < steps.Count; i++)
            steps[i].LadderIndex = i;
        ladder.Update(ladder.RequiredResource, steps, ladder.Duration);
    }

    static LadderStep CreateStep(long trophies, IReward reward) =>
        new(string.Create(CultureInfo.InvariantCulture, $"{LadderIds.Arena}_step_{trophies}"), 0, trophies, [reward]);

    /// <summary>Unlocks are added to an arena with the same trophy amount, and replace any other such step. Those beyond the last step are dropped.</summary>
    static List<LadderStep> Insert(List<LadderStep> steps, IEnumerable<LadderStep> unlocks)
    {
        List<LadderStep> inserted = [.. steps];
        foreach (var unlock in unlocks)
        {
            var index = inserted.FindIndex(step => step.RequiredResourceAmount >= unlock.RequiredResourceAmount);
            if (index < 0)
                continue;

            var present = inserted[index];
            if (present.RequiredResourceAmount > unlock.RequiredResourceAmount)
                inserted.Insert(index, unlock);
            else if (ArenaLadderModel.IsArena(present))
                present.Rewards.AddRange(unlock.Rewards);
            else
                inserted[index] = unlock;
        }

        return inserted;
    }
}
