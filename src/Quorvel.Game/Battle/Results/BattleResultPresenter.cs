using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Simulation;
using Quorvel.Ui;

namespace Quorvel.Battle;

/// <summary>Both players side by side, with what each of their units has done.</summary>
public sealed class BattleResultPresenter : UiPresenter<BattleResultUiData>
{
    [Authored] BattleResultPlayerView enemyResultView = null!, playerResultView = null!;

    [Inject] readonly IPlayerProvider playerProvider = null!;
    [Inject] readonly IBattleSimulationDataProvider battleDataProvider = null!;
    [Inject] readonly IUiService uiService = null!;

    protected override void OnSetInitialData()
    {
        var ownPlayerId = playerProvider.GetOwnPlayerId();
        var playerHasWon = battleDataProvider.GetWinningPlayerId() == ownPlayerId;
        playerResultView.SetView(ownPlayerId, playerHasWon);
        if (!battleDataProvider.IsPveBattle())
            enemyResultView.SetView(battleDataProvider.GetMatchContext().GetOpponentId(), !playerHasWon);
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

    /// <summary>Turns behind the winner.</summary>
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
