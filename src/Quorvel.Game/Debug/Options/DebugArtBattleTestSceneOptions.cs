using Quorvel.Ui;

namespace Quorvel.Debug;

[DebugCategory("TechArt")]
public sealed class DebugArtBattleTestSceneOptions : DebugCustomOptions<DebugArtBattleTestSceneOptions>
{
    bool statsPanelOpen;

    [DebugEntry("Toggle Stats Panel", 1)]
    public void ToggleStatsPanel()
    {
        if (statsPanelOpen)
            Publish(new StatsPanelCloseMessage());
        else
            Get<IUiService>().OpenUi(UiViews.Catalogue.StatsPanel);
        statsPanelOpen = !statsPanelOpen;
    }
}
