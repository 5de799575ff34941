using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.Announcements;

/// <summary>Describes a monster from a battle's preview, and what to look out for.</summary>
public sealed record MonsterInfoPopupData(string MonsterId) : IUiData<MonsterInfoPopupData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.MonsterInfoPopup;
    public static MonsterInfoPopupData Sample => new("monster_bossTamer");
}

public sealed class MonsterInfoPopupPresenter : UiPresenter<MonsterInfoPopupData>
{
    [Authored] Image monsterIcon = null!;
    [Authored] Text titleText = null!;
    [Authored] Text descriptionText = null!;

    [Inject] readonly IconFactory icons = null!;

    protected override void OnSetInitialData()
    {
        monsterIcon.Sprite = icons.GetMonsterIcon(UiData.MonsterId);
        titleText.Content = Loca.GetMonsterName(UiData.MonsterId);
        descriptionText.Content = Loca.GetText($"{LocaKeys.Base.Monsters.Descriptions.DescriptionsKey}.{UiData.MonsterId}");
    }
}
