using Quorvel.Data;
using Quorvel.Engine;

namespace Quorvel.Online;

/// <summary>How long a member has been offline, as far as the player may know.</summary>
public enum AllianceMemberLastActivity
{
    Hidden = 0,
    Short = 1,
    Medium = 2,
    Long = 3,
    VeryLong = 4,
}

/// <summary>The permissions that a role can grant.</summary>
public static class AllianceActions
{
    public const string ManageApplications = "MANAGE_APPLICATIONS", Kick = "KICK", RoleChange = "ROLE_CHANGE", SettingsChange = "SETTINGS_CHANGE";
}

public interface IAllianceDataProvider
{
    AllianceVO? Alliance { get; }
    bool HasBeenKickedFromAlliance { get; }
    AllianceConfigurationDefinition GetAllianceConfigurationDefinition();
    bool IsInAlliance();
    bool IsInSameAlliance(PlayerId otherPlayerId);
    bool CanAcceptApplications(PlayerId playerId);

    /// <summary>Null before the server's first answer.</summary>
    List<AllianceWithLeaderVO>? GetSuggestedAlliances();

    /// <summary>Null if the player has no alliance.</summary>
    List<AllianceApplicationVO>? GetAllApplications();

    int GetApplicationCount();
    bool IsThereNewNotification();
    AllianceMemberVO? GetAllianceMember(PlayerId playerId);

    /// <summary>Hidden unless the player leads the alliance.</summary>
    AllianceMemberLastActivity GetLastActivity(PlayerId playerId);
}

sealed class AllianceDataProvider(AllianceModel model, IGameDefinitionDataProvider definitions, IPlayersDataProvider players) : IAllianceDataProvider
{
    public AllianceVO? Alliance => model.Alliance;
    public bool HasBeenKickedFromAlliance => model.HasBeenKickedFromAlliance;

    public AllianceConfigurationDefinition GetAllianceConfigurationDefinition() => definitions.GetAll<AllianceConfigurationDefinition>().First();
    public bool IsInAlliance() => Alliance is not null;
    public bool IsInSameAlliance(PlayerId otherPlayerId) => GetAllianceMember(otherPlayerId) is not null;
    public bool CanAcceptApplications(PlayerId playerId) => GetAllianceMember(playerId)?.IsAllowed(AllianceActions.ManageApplications) ?? false;
    public List<AllianceWithLeaderVO>? GetSuggestedAlliances() => model.SuggestedAlliances;
    public List<AllianceApplicationVO>? GetAllApplications() => Alliance is null ? null : [.. Alliance.ApplicationsByPlayerId.Values];
    public int GetApplicationCount() => Alliance?.ApplicationsByPlayerId.Count ?? 0;
    public bool IsThereNewNotification() => model.IsThereANewNotification;
    public AllianceMemberVO? GetAllianceMember(PlayerId playerId) => Alliance?.AllianceMemberVos?.GetValueOrDefault(playerId);

    public AllianceMemberLastActivity GetLastActivity(PlayerId playerId)
    {
        if (GetAllianceMember(players.GetOwnPlayer().PlayerId) is not { RoleDefinition.IsAllianceLeader: true }
            || GetAllianceMember(playerId) is not { } member)
            return AllianceMemberLastActivity.Hidden;

        // The record was dated by the device's clock, too.
        return (Time.UtcNow - member.LastSeenOnline).TotalDays switch
        {
            <= AllianceModel.LastSeenMaxDaysShort => AllianceMemberLastActivity.Short,
            <= AllianceModel.LastSeenMaxDaysMedium => AllianceMemberLastActivity.Medium,
            <= AllianceModel.LastSeenMaxDaysLong => AllianceMemberLastActivity.Long,
            _ => AllianceMemberLastActivity.VeryLong,
        };
    }
}
