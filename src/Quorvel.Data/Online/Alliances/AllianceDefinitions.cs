namespace Quorvel.Data;

public sealed class AllianceConfigurationDefinition(string definitionId) : GameDesignDefinition(definitionId)
{
    public int MaxMembersCount { get; set; }

    /// <summary>The price of founding an alliance.</summary>
    public List<ResourceVO> Costs { get; set; } = [];
}

/// <summary>A member's role, with its permissions.</summary>
public sealed class AllianceMemberRoleDefinition(string definitionId) : GameDesignDefinition(definitionId)
{
    const string LeaderRoleId = "allianceLeader";

    public List<string> Permissions { get; set; } = [];

    /// <summary>The role directly below, if any.</summary>
    public AllianceMemberRoleDefinition? LowerRank { get; set; }

    public bool IsAllianceLeader => DefinitionId == LeaderRoleId;

    public int GetRoleOrder() => IsAllianceLeader ? 1 : 10;
}
