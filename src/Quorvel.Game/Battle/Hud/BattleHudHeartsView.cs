using Quorvel.Data;
using Quorvel.Engine;

namespace Quorvel.Battle;

/// <summary>What a player can still lose.</summary>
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
