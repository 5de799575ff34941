using System.Text.RegularExpressions;
using Quorvel.Records;

namespace Quorvel.Content;

sealed class RulesFile
{
    public const string File = "rules.yaml";

    // Granted by assets/leaderboards/LeaderboardRewardsData.json.
    static readonly string[] Ranks = ["rank_reward_1", "rank_reward_3", "rank_reward_10", "rank_reward_50", "rank_reward_common"];

    const string NeedsRange = "needs a minimum and a maximum that is not smaller.";

    public required NameRule PlayerName { get; init; }

    /// <summary>The minimum and maximum length of each kind of text.</summary>
    public required Dictionary<string, int[]> TextLengths { get; init; }

    public required int[] BattleExperience { get; init; }
    public required Dictionary<string, string> RankRewards { get; init; }
    public required Dictionary<string, long[]> Limits { get; init; }
    public required AllianceRule Alliance { get; init; }
    public required List<string> AllianceRoles { get; init; }

    public void Pack(ContentPack pack)
    {
        pack.Add(new ConstantsDefinitionDto
        {
            Id = "constants",
            PlayerName =
                new PlayerNameConstantsDto { MinLength = PlayerName.Min, MaxLength = PlayerName.Max, Pattern = PlayerName.Pattern },

            // There is no server to request news from, but the record must be complete.
            Crm = new CrmConstantsDefinitionDto(),
        });
        if (PlayerName.FindFault() is { } fault)
            pack.At(File, "playerName").Fault(fault);
        pack.Add(new PlayerInitDefinitionDto { Id = "player" });
        pack.At(File, "playerName").Expect(PlayerName.Min <= PlayerName.Max, NeedsRange);
        foreach (var (type, lengths) in TextLengths)
        {
            if (lengths is [var min, var max] && min <= max)
                pack.Add(new TextValidationConfigurationDto { Type = type, MinLength = min, MaxLength = max });
            else
                pack.At(File, type).Fault(NeedsRange);
        }

        pack.At(File, "battleExperience").Expect(
            BattleExperience is [0, ..] && BattleExperience.Distinct().Order().SequenceEqual(BattleExperience), "must start at 0 and increase with each level.");
        pack.Add(new BattleExperienceLevelsDto
        {
            Id = "battle_experience_levels",
            Levels = [.. BattleExperience.Select(experience => new BattleExperienceLevelDto { AbsoluteExperience = experience })],
        });

        foreach (var id in Ranks.Except(RankRewards.Keys))
            pack.At(File, id).Fault("is missing in rankRewards.");
        foreach (var (id, reward) in RankRewards)
        {
            pack.At(File, id).Expect(!reward.Contains(';'), "can only have one reward; use a chest for several.");
            pack.Add(new RewardDefinitionDto { Id = id, Reward = pack.Rewards.Read(reward, id, pack.At(File, id))[0] });
        }

        foreach (var (id, limits) in Limits)
        {
            if (limits is [var min, var max] && min <= max)
                pack.Add(new DynamicLimitDefinitionDto { DefinitionId = id, Min = min, Max = max });
            else
                pack.At(File, id).Fault(NeedsRange);
        }

        pack.Add(new AllianceConfigurationDefinitionDto
        {
            DefinitionId = "alliance",
            MaxMembersCount = Alliance.Members,
            Cost = pack.Rewards.ReadResources(Alliance.Price, pack.At(File, "alliance")),
        });

        // Each role includes those below it.
        RoleDefinitionDto? lower = null;
        foreach (var role in Enumerable.Reverse(AllianceRoles))
            pack.Add(lower = new RoleDefinitionDto { DefinitionId = role, LowerRank = lower });
    }
}

sealed class NameRule
{
    public required int Min { get; init; }
    public required int Max { get; init; }
    public required string Pattern { get; init; }

    /// <summary>With an invalid pattern, no player could choose a name.</summary>
    public string? FindFault()
    {
        try
        {
            _ = new Regex(Pattern);
            return null;
        }
        catch (ArgumentException exception)
        {
            return exception.Message;
        }
    }
}

sealed class AllianceRule
{
    public required int Members { get; init; }
    public required string Price { get; init; }
}
