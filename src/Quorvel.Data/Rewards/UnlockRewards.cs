namespace Quorvel.Data;

// These rewards show what a step of a ladder unlocks. Granting them has no effect, as it is unlocked automatically.

public sealed class UnlockSpellReward(SpellDefinition spellDefinition, RewardBaseData baseData) : Reward(baseData)
{
    public SpellDefinition SpellDefinition { get; } = spellDefinition;
}

public sealed class UnlockRoomReward(RoomDefinition roomDefinition, RewardBaseData baseData) : Reward(baseData)
{
    public RoomDefinition RoomDefinition { get; } = roomDefinition;
}

public sealed class UnlockQuestTypeReward(QuestsTabType? questType, RewardBaseData baseData) : Reward(baseData)
{
    public QuestsTabType? QuestType { get; } = questType;
}

public sealed class UnlockPowerUpReward(PowerUpDefinition powerupDefinition, RewardBaseData baseData) : Reward(baseData)
{
    public PowerUpDefinition PowerupDefinition { get; } = powerupDefinition;
}

/// <summary>Marks the step as a milestone of its ladder, such as an arena.</summary>
public sealed class UnlockMilestoneReward(string milestoneId, RewardBaseData baseData) : Reward(baseData)
{
    public string MilestoneId { get; } = milestoneId;
}
