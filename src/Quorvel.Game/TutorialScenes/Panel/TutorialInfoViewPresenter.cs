using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.TutorialScenes;

public enum TutorialInfoViewPosition
{
    Top,
    Bottom,
}

/// <summary>Contains text keys. Lines with an empty key are hidden.</summary>
public sealed record TutorialInfoViewData(string Title, string Description, TutorialInfoViewPosition Position) : IUiData<TutorialInfoViewData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.TutorialInfoViewPanel;
    public static TutorialInfoViewData Sample => new("", LocaKeys.Features.Tutorial.Crafting_InstantFinishExplanation, TutorialInfoViewPosition.Top);
}

public sealed class TutorialInfoView : Component
{
    [Authored] readonly Text titleText = null!;
    [Authored] readonly Text descriptionText = null!;

    public void SetView(string title, string description)
    {
        Set(titleText, title);
        Set(descriptionText, description);
    }

    static void Set(Text text, string key)
    {
        text.Owner.SetActive(key.Length > 0);
        if (key.Length > 0)
            text.Content = Loca.GetText(key);
    }
}

/// <summary>Shows a hint at the edge of the screen while the player does something.</summary>
public sealed class TutorialInfoViewPresenter : UiPresenter<TutorialInfoViewData>
{
    [AuthoredType("InfoViewPosition")]
    public sealed class ViewPosition
    {
        [Authored] public TutorialInfoViewPosition Position { get; private set; }
        [Authored] public TutorialInfoView View { get; private set; } = null!;
    }

    [Authored] readonly List<ViewPosition> views = [];

    protected override void OnSetInitialData()
    {
        foreach (var entry in views)
        {
            entry.View.Owner.SetActive(entry.Position == UiData.Position);
            if (entry.Position == UiData.Position)
                entry.View.SetView(UiData.Title, UiData.Description);
        }
    }
}
