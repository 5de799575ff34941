using Quorvel.Data;

namespace Quorvel.Online;

/// <summary>The player's alliance and what the last search found.</summary>
sealed class AllianceModel
{
    /// <summary>Days.</summary>
    public const int LastSeenMaxDaysShort = 2, LastSeenMaxDaysMedium = 8, LastSeenMaxDaysLong = 14;

    public AllianceVO? Alliance { get; set; }

    /// <summary>Null before the server's first answer.</summary>
    public List<AllianceWithLeaderVO>? SuggestedAlliances { get; set; }

    /// <summary>Lists of members may arrive before their alliance does.</summary>
    public Dictionary<long, Dictionary<PlayerId, AllianceMemberVO>>? AllianceMemberVOsByAllianceId { get; set; }

    public bool HasBeenKickedFromAlliance { get; set; }
    public bool IsThereANewNotification { get; set; }

    public AllianceWithLeaderVO? GetAllianceById(long allianceId) => SuggestedAlliances?.Find(alliance => alliance.AllianceId == allianceId);

    public void ClearAlliance()
    {
        Alliance = null;
        AllianceMemberVOsByAllianceId?.Clear();
    }

    public void HandleApplication(AllianceApplicationVO application)
    {
        if (application.ApplicationState == AllianceApplicationState.Active)
            AddApplication(application);
        else if (application.ApplicationState != AllianceApplicationState.None)
            DeleteApplication(application.PlayerInfo.PlayerId);
    }

    /// <summary>Nobody knocks at the door of a player who has no table: such a record came late.</summary>
    void AddApplication(AllianceApplicationVO application)
    {
        if (Alliance is null)
            return;
        Alliance.ApplicationsByPlayerId[application.PlayerInfo.PlayerId] = application;
        IsThereANewNotification = true;
    }

    public void DeleteApplication(PlayerId playerId)
    {
        if (Alliance is null)
            return;
        Alliance.ApplicationsByPlayerId.Remove(playerId);
        IsThereANewNotification &= Alliance.ApplicationsByPlayerId.Count > 0;
    }
}
