using System.Globalization;
using Quorvel.Data;
using Quorvel.Records;
using Quorvel.Simulation;
using Quorvel.Tutorials;

namespace Quorvel.Accounts;

/// <summary>Applies the player's profile and finished tutorials from the server.</summary>
sealed class PlayerProtoHandler(IPlayerService players, ITutorialService tutorials) : BaseProtoHandler<PlayerDto>
{
    protected override void Handle(PlayerDto message, bool isSocketPush)
    {
        // Parse everything that can throw first, so that an invalid record changes nothing.
        var finishedTutorials = message.FinishedTutorials.ToDictionary(name => Enum.Parse<TutorialKeys>(name, ignoreCase: true), _ => true);
        var player = new Player
        {
            PlayerId = new PlayerId(message.Id!),
            Username = message.Username,
            DisplayName = message.DisplayName,
            PortraitId = message.PortraitId,
            PlayerSpecific = message.PlayerSpecific is { } own ? PlayerConverterService.Convert(own) : new(),
            RandomSeed = long.Parse(message.RandomSeed!, CultureInfo.InvariantCulture),
            RegistrationDate = message.RegistrationDate,
            LastLogin = message.LastLogin,
            KitchenStageId = message.KitchenStageId,
            MatchesPlayed = message.MatchesPlayed,
            PvPMatchesPlayed = message.PvpMatchesPlayed,
            MatchesWon = message.MatchesWon,
            AllMatchesWon = message.AllMatchesWon,
            WinStreak = message.WinStreak,
            EndOfContentSeen = message.EndOfContentSeen,
            LastMatchType = message.LastPlayedMatchType,
            IsInvalid = message.IsInvalid,
            EventIntroSeen = message.EventIntroSeen,
            LastSeenSeasonIteration = message.LastSeenSeasonIteration,
        };
        Logger.Info($"Got player with Id: {player.PlayerId.Value} and RandomSeed: {player.RandomSeed}");
        players.UpdatePlayer(player);
        tutorials.UpdateTutorialStates(finishedTutorials);
    }
}
