using Quorvel.Data;

namespace Quorvel.Offline;

sealed class PlayerSaveSection(IPlayersDataProvider players, IPlayerService playerService) : IOfflineSaveSection
{
    public RestoreOrder Order => RestoreOrder.Player;

    public void Gather(OfflineSavegame savegame)
    {
        var own = players.GetOwnPlayer();
        savegame.player = new()
        {
            Username = own.Username,
            DisplayName = own.DisplayName,
            PortraitId = own.PortraitId,
            AvatarUrl = own.AvatarUrl,
            Location = own.Location,
            Language = own.Language,
            Timezone = own.Timezone,
            RandomSeed = own.RandomSeed,
            KitchenStageId = own.KitchenStageId,
            MatchesPlayed = own.MatchesPlayed,
            PvPMatchesPlayed = own.PvPMatchesPlayed,
            MatchesWon = own.MatchesWon,
            AllMatchesWon = own.AllMatchesWon,
            WinStreak = own.WinStreak,
            EndOfContentSeen = own.EndOfContentSeen,
            LastMatchType = own.LastMatchType,
            IsInvalid = own.IsInvalid,
            EventIntroSeen = own.EventIntroSeen,
            LastSeenSeasonIteration = own.LastSeenSeasonIteration,
        };
    }

    public void Restore(OfflineSavegame savegame, SaveRestoration restoration)
    {
        if (savegame.player is not { } saved)
            return;
        playerService.UpdatePlayer(new Player
        {
            PlayerId = new PlayerId(PlayerService.OFFLINE_PLAYER_ID),
            Username = saved.Username,
            DisplayName = saved.DisplayName,
            PortraitId = saved.PortraitId,
            AvatarUrl = saved.AvatarUrl,
            Location = saved.Location,
            Language = saved.Language,
            Timezone = saved.Timezone,
            RandomSeed = saved.RandomSeed,
            KitchenStageId = saved.KitchenStageId,
            MatchesPlayed = saved.MatchesPlayed,
            PvPMatchesPlayed = saved.PvPMatchesPlayed,
            MatchesWon = saved.MatchesWon,
            AllMatchesWon = saved.AllMatchesWon,
            WinStreak = saved.WinStreak,
            EndOfContentSeen = saved.EndOfContentSeen,
            LastMatchType = saved.LastMatchType,
            IsInvalid = saved.IsInvalid,
            EventIntroSeen = saved.EventIntroSeen,
            LastSeenSeasonIteration = saved.LastSeenSeasonIteration,
        });
    }
}
