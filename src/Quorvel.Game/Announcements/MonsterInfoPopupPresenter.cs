using Quorvel.Ui;

namespace Quorvel.Announcements;

/// <summary>Who that is on the picture of a level, and what to look out for.</summary>
public sealed record MonsterInfoPopupData(string MonsterId) : IUiData<MonsterInfoPopupData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.MonsterInfoPopup;
    public static MonsterInfoPopupData Sample => new("monster_bossTamer");
}
