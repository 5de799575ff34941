using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Leaderboards;
using Quorvel.Ui;

namespace Quorvel.Academy;

/// <summary>Explains that unit upgrades increase the critical damage of all units, and links to its leaderboard.</summary>
public sealed class CriticalDamageInfoPopupPresenter : UiPresenter
{
    [Inject] readonly IUiService ui = null!;

    [AuthoredAction]
    public void GoToLeaderboard()
    {
        Close();
        ui.Open(new LeaderBoardUiData(RankingType.CriticalDamage));
    }
}
