using System.Collections;
using Quorvel.Application;
using Quorvel.Ui;

namespace Quorvel.MainMenu;

sealed class MainMenuUiEventTabState(MainMenuUiTabLoadingConfig tabs, MainMenuUiEventsTabLoadingConfig eventsTab) : MainMenuTabState
{
    protected override AssetReferenceUiDefinition View => UiViews.Catalogue.EventsTabPanel;
    protected override UiMessages.MainMenuTabType Tab => UiMessages.MainMenuTabType.Events;

    protected override IEnumerator LoadTab()
    {
        yield return CoroutineHelper.RunInParallel(CoroutineService, [.. tabs.GetMainLoadRoutines(), .. eventsTab.GetMainLoadRoutines()]);
    }
}
