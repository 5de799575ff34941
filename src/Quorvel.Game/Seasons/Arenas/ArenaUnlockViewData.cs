using Quorvel.Data;
using Quorvel.Ladders;
using Quorvel.Rewards;

namespace Quorvel.Arenas;

/// <summary>An arena, with everything it unlocks.</summary>
public sealed record ArenaUnlockViewData(ArenaDefinition Arena, LadderStep Step, IReadOnlyList<CollectableUiData> Unlocks)
{
    public static ArenaUnlockViewData Of(IArenaLadderDataProvider ladder, LadderStep step)
    {
        var arena = ladder.GetDefinitionForArena(((UnlockMilestoneReward)step.Rewards[0]).MilestoneId);
        var trophies = step.RequiredResourceAmount;
        return new(arena, step,
        [
            .. ladder.GetUnitUnlocks(arena).Select(unit => new CollectableUiData { UnitDefinition = unit, LadderStep = step }),
            .. ladder.GetSpellUnlocks(trophies).Select(spell => new CollectableUiData { SpellDefinition = spell, LadderStep = step }),
            .. ladder.GetPowerUpUnlocks(trophies).Select(powerUp => new CollectableUiData { PowerUpDefinition = powerUp, LadderStep = step }),
            .. ladder.GetRoomUnlocks(trophies).Select(room => new CollectableUiData { RoomDefinition = room, LadderStep = step }),
            // Daily and seasonal quests unlock together and share a card.
            .. ladder.GetQuestTypeUnlocks(trophies).Take(1).Select(type => new CollectableUiData { QuestType = type, LadderStep = step }),
        ]);
    }
}
