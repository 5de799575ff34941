using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.SceneObjects;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.TutorialScenes;

/// <summary>The story of a chapter, told by a character.</summary>
/// <param name="CharacterImage">null for the default character.</param>
public sealed record IntroductionPanelUiData(string NameText, string IntroductionText, Sprite? CharacterImage, bool HideAfterClick = true) : IUiData<IntroductionPanelUiData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.TutorialIntroductionPanel;
    public static IntroductionPanelUiData Sample => new(
        "Abbess Meringue", "Once upon a time there was a larder without a lock. Everybody took what he needed, and in the morning it was full again.", null);
}

/// <summary>Shows the story letter by letter. The first tap completes the text, the next one continues.</summary>
public sealed class IntroductionPanelPresenter : UiPresenter<IntroductionPanelUiData>
{
    [Authored] Text questlineStoryText = null!;
    [Authored] RichTextTicker textTicker = null!;
    [Authored] Text questGiverName = null!;
    [Authored] Image questGiverIcon = null!;
    [Authored] Sprite defaultQuestGiverIcon = null!;

    [Inject] readonly IMessageHubService messageHub = null!;

    bool wasClicked;

    protected override void OnSetInitialData()
    {
        questGiverName.Content = UiData.NameText;
        questlineStoryText.Content = UiData.IntroductionText;
        questGiverIcon.Sprite = UiData.CharacterImage ?? defaultQuestGiverIcon;
        wasClicked = false;
    }

    [AuthoredAction]
    public void HandleClick()
    {
        bool isFirst = !wasClicked;
        wasClicked = true;
        if (isFirst && !textTicker.IsTickerAnimationFinished)
        {
            textTicker.StopTicker();
            return;
        }
        messageHub.Publish(new TutorialMessages.IntroductionPanelClickAfterTextTickerFinished());
        if (UiData.HideAfterClick)
            Close();
    }
}
