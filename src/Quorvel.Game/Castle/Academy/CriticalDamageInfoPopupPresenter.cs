using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Leaderboards;
using Quorvel.Ui;

namespace Quorvel.Academy;

/// <summary>Says why every upgrade helps everybody, and who has got furthest with it.</summary>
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
