using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.Arenas;

/// <summary>Shows the player's trophies and the amount below which lost duels can't take them: that of the current arena.</summary>
public sealed class TrophyGateTooltipView : Component
{
    [Authored] Text currentTrophiesLabel = null!;
    [Authored] Text gateTrophiesLabel = null!;
    [Authored] OutsideAreaClickDetector outsideArea = null!;

    protected override void OnEnabled() => outsideArea.OutsideBackgroundClicked += Close;
    protected override void OnDisabled() => outsideArea.OutsideBackgroundClicked -= Close;

    public void SetData(long currentTrophies, long gateTrophies)
    {
        Close();

        // As strings, because numbers are shortened: 1320 and 1350 would both be 1.3K.
        currentTrophiesLabel.Content = Loca.GetText(LocaKeys.Features.Ladder.ArenaLadder.TrophiesTooltip.CurrentTrophies, [$"{currentTrophies}"]);

        // In the first arena, everything can be lost.
        gateTrophiesLabel.Owner.SetActive(gateTrophies > 0);
        gateTrophiesLabel.Content = Loca.GetText(LocaKeys.Features.Ladder.ArenaLadder.TrophiesTooltip.GateTrophies, [$"{gateTrophies}"]);
    }

    [AuthoredAction] public void Open() => Owner.SetActive(true);

    void Close() => Owner.SetActive(false);
}
