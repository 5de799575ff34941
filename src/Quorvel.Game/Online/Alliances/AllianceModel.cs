using Quorvel.Data;

namespace Quorvel.Online;

/// <summary>The player's alliance, and the result of the last search.</summary>
sealed class AllianceModel
{
    /// <summary>In days.</summary>
    public const int LastSeenMaxDaysShort = 2, LastSeenMaxDaysMedium = 8, LastSeenMaxDaysLong = 14;

    public AllianceVO? Alliance { get; set; }

    /// <summary>Null before the server's first answer.</summary>
    public List<AllianceWithLeaderVO>? SuggestedAlliances { get; set; }

    /// <summary>Stored separately, as lists of members may arrive before their alliance.</summary>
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

    /// <summary>Late applications are ignored if the player no longer has an alliance.</summary>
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
