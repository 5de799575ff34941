using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ladders;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.Accounts;

/// <summary>The player's name, portrait and statistics.</summary>
public sealed class PlayerProfilePopup : UiPresenter
{
    /// <summary>Fixed text: so far there is one hero, and every player has it.</summary>
    const string Heroes = "1/1";

    [Authored] PlayerPortrait playerPortrait = null!;
    [Authored] Text playerNameText = null!;
    [Authored] Text trophiesText = null!;
    [Authored] Text criticalDamageText = null!;
    [Authored] Text winsText = null!;
    [Authored] Text winRateText = null!;
    [Authored] Text unitsUnlockedText = null!;
    [Authored] Text heroesUnlockedText = null!;
    [Authored] Text spellsUnlockedText = null!;
    [Authored] Text powerUpUnlockedText = null!;

    [Inject] readonly IUiService ui = null!;
    [Inject] readonly IPlayersDataProvider players = null!;
    [Inject] readonly IArenaLadderDataProvider arenaLadder = null!;
    [Inject] readonly IUnitsDataProvider units = null!;
    [Inject] readonly IGameDefinitionDataProvider definitions = null!;
    [Inject] readonly IMessageHubService messageHub = null!;

    protected override void OnOpening()
    {
        messageHub.Subscribe<PlayerMessages.PlayerUpdatedMessage>(_ => SetPlayerDetails(), this);
        SetPlayerDetails();
        SetPlayerStats();
    }

    protected override void OnClosed() => messageHub.UnsubscribeAll(this);

    [AuthoredAction] public void OnChangePortraitClicked() => ui.OpenUi(UiViews.Catalogue.ChangePortraitPopup);
    [AuthoredAction] public void OnChangeNameClicked() => ui.OpenUi(UiViews.Catalogue.ChangeDisplayNamePopup);

    void SetPlayerDetails()
    {
        playerPortrait.SetPortrait(players.GetPlayerPortraitId());
        playerNameText.Content = PlayerInfoView.GetFormattedPlayerName(players.GetPlayerDisplayName(), ownPlayer: false);
    }

    void SetPlayerStats()
    {
        var player = players.GetOwnPlayer();
        long trophies = arenaLadder.GetLadderProgress().MaxProgress;
        trophiesText.Content = $"{trophies}";
        criticalDamageText.Content = NumberLocalization.ToPercentage((float)units.GetCriticalDamageAmount(), 0);
        winsText.Content = $"{player.MatchesWon}";

        // Players without a match have a win rate of 100%.
        winRateText.Content = NumberLocalization.ToPercentage(player.PvPMatchesPlayed == 0 ? 1 : (float)player.MatchesWon / player.PvPMatchesPlayed, 0);
        unitsUnlockedText.Content = NumberLocalization.ToProgress(units.GetUnitsInInventory().Count, definitions.GetAll<UnitDefinition>().Count());
        heroesUnlockedText.Content = Heroes;
        spellsUnlockedText.Content = CountUnlocked<SpellDefinition>(spell => spell.UnlockTrophies <= trophies);
        powerUpUnlockedText.Content = CountUnlocked<PowerUpDefinition>(powerUp => powerUp.UnlockTrophies <= trophies);
    }

    string CountUnlocked<T>(Func<T, bool> isUnlocked) where T : GameDesignDefinition =>
        NumberLocalization.ToProgress(definitions.GetAll<T>().Count(isUnlocked), definitions.GetAll<T>().Count());
}
