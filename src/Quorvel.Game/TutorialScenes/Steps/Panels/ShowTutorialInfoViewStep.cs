using Quorvel.Engine;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.TutorialScenes;

sealed class ShowTutorialInfoViewStep : DirectTutorialStep
{
    [Authored] readonly LocalizationKeyProperty? titleKey;
    [Authored] readonly LocalizationKeyProperty? descriptionKey;
    [Authored] readonly TutorialInfoViewPosition position;
    [Authored] readonly bool show;
    [Inject] readonly IUiService uiService = null!;

    public override void Execute()
    {
        if (show)
            uiService.OpenUi(
                UiViews.Catalogue.TutorialInfoViewPanel, new TutorialInfoViewData(titleKey?.Key ?? "", descriptionKey?.Key ?? "", position));
        else
            uiService.CloseUi(UiViews.Catalogue.TutorialInfoViewPanel);
    }
}
