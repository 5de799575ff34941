using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.TutorialScenes;

/// <summary>Somebody tells his story.</summary>
/// <param name="CharacterImage">Null: the usual teller.</param>
public sealed record IntroductionPanelUiData(string NameText, string IntroductionText, Sprite? CharacterImage, bool HideAfterClick = true) : IUiData<IntroductionPanelUiData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.TutorialIntroductionPanel;
    public static IntroductionPanelUiData Sample => new("Marzipan", "Once upon a time there was a larder without a lock.", null);
}
