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

/// <summary>Keys of texts; empty ones leave their line out.</summary>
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

/// <summary>A line at the edge of the screen that stays while the player does something.</summary>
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
