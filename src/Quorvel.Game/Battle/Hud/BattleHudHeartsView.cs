using Quorvel.Data;
using Quorvel.Engine;

namespace Quorvel.Battle;

/// <summary>A player's hearts and shields.</summary>
public sealed class BattleHudHeartsView : Component
{
    [Authored] HeartsViewBase heartsView = null!;
    [Authored] ShieldsView? shieldsView;

    public void Init(PlayerId playerId, bool isPvE)
    {
        heartsView.Init(playerId);
        if (!isPvE)
            shieldsView?.Init(playerId);
    }
}
