using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Localization;
using Quorvel.Simulation;
using Quorvel.Ui;

namespace Quorvel.Battle;

/// <summary>Shows both players side by side, with the damage dealt by each of their units.</summary>
public sealed class BattleResultPresenter : UiPresenter<BattleResultUiData>
{
    /// <summary>Sent to the player who has lost a frenzy. In other waves, and to the winner, it comes as an ordinary monster.</summary>
    const string GuestOfFrenzy = "monster_miniBossRegular";

    [Authored] BattleResultPlayerView enemyResultView = null!, playerResultView = null!;
    [Authored] SceneObject reasonPlate = null!;
    [Authored] Text reason = null!;
    [Authored(From = Search.Self)] ResultEntrance entrance = null!;

    [Inject] readonly IPlayerProvider playerProvider = null!;
    [Inject] readonly IBattleSimulationDataProvider battleDataProvider = null!;
    [Inject] readonly IUiService uiService = null!;
    [Inject] readonly IGameDefinitionDataProvider gameDefinitionDataProvider = null!;
    [Inject] readonly SimulationController simulationController = null!;

    bool hasAppeared;

    protected override void OnSetInitialData()
    {
        // Players can also return to it from the rewards.
        if (!hasAppeared)
            entrance.Delay();
        hasAppeared = true;

        var ownPlayerId = playerProvider.GetOwnPlayerId();
        var winnerId = battleDataProvider.GetWinningPlayerId();
        var playerHasWon = winnerId == ownPlayerId;
        playerResultView.SetView(ownPlayerId, playerHasWon);
        if (!battleDataProvider.IsPveBattle())
        {
            // Neither player wins if both lose their last heart at once.
            var opponentId = battleDataProvider.GetMatchContext().GetOpponentId();
            enemyResultView.SetView(opponentId, opponentId == winnerId);
        }

        var intruder = playerHasWon ? null : FindLastIntruder(ownPlayerId);
        reasonPlate.SetActive(intruder is not null);
        if (intruder is not null)
            reason.Content = Loca.GetText(GetReason(intruder, ownPlayerId), [Loca.GetMonsterName(intruder)]);
    }

    /// <summary>Finds the monster that decided the duel, as the loser may have dealt more damage.</summary>
    /// <returns>Null if the player surrendered.</returns>
    string? FindLastIntruder(PlayerId player)
    {
        var state = simulationController.CurrentFrame.State;
        return state.GetPlayerEntity(player)!.GetHealth() > 0 ? null : state.BattleStats.GetStatsForPlayer(player).LatestIntruder;
    }

    string GetReason(string monsterId, PlayerId loser) => monsterId switch
    {
        GuestOfFrenzy when HasLostFrenzy(loser) => LocaKeys.Features.Battle.BattleResultScreen.LostToFrenzy,
        _ when gameDefinitionDataProvider.Get<MonsterDefinition>(monsterId).Category == MonsterCategory.Boss =>
            LocaKeys.Features.Battle.BattleResultScreen.LostToBoss,
        _ => LocaKeys.Features.Battle.BattleResultScreen.LostToPest,
    };

    /// <summary>Only if the duel ended in a wave with a frenzy, as the simulation remembers a frenzy's winner until the next one begins.</summary>
    bool HasLostFrenzy(PlayerId player)
    {
        var state = simulationController.CurrentFrame.State;
        var winner = state.GetSystemState<FrenzyModeSystemState>().FrenzyModeWinner;
        return battleDataProvider.GetFrenzyModeRequiredKills(state.GetCurrentWave()) > 0 && winner != PlayerId.Invalid && winner != player;
    }

    [AuthoredAction]
    public void Continue()
    {
        uiService.OpenUi(UiViews.Catalogue.BattleResultRewardsPanel, UiData);
        Close();
    }
}

public sealed class BattleResultHeaderView : Component
{
    [Authored] SceneObject playerLoseResultHeader = null!, playerWinResultHeader = null!;

    /// <summary>Rotates behind the winner.</summary>
    [Authored] SceneObject glow = null!;
    [Authored] Image ground = null!;
    [Authored] Color defeatColor;

    public void SetHeader(bool playerHasWon)
    {
        playerWinResultHeader.SetActive(playerHasWon);
        playerLoseResultHeader.SetActive(!playerHasWon);
        glow.SetActive(playerHasWon);
        ground.Color = playerHasWon ? Color.White : defeatColor;
    }
}
