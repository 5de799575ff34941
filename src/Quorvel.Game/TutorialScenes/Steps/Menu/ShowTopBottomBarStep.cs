using Quorvel.Engine;
using Quorvel.MainMenu;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.TutorialScenes;

/// <summary>Shows or hides the menu's tabs and the counters at the top.</summary>
sealed class ShowTopBottomBarStep : DirectTutorialStep
{
    [Authored] readonly bool hide;
    [Authored] readonly UiMessages.MainMenuTabType initialTab;
    [Inject] readonly IUiService uiService = null!;

    public override void Execute()
    {
        if (hide)
        {
            uiService.CloseUi(UiViews.Catalogue.MainMenuBottomBar);
            uiService.CloseUi(UiViews.Catalogue.TopBar);
            return;
        }
        uiService.OpenUi(UiViews.Catalogue.MainMenuBottomBar, new MainMenuUIData(initialTab));
        uiService.OpenUi(UiViews.Catalogue.TopBar);
    }
}
