using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Quests;

public sealed record QuestPopupData(QuestsTabType InitialTab) : IUiData<QuestPopupData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.QuestsPanel;
    public static QuestPopupData Sample => new(QuestsTabType.Career);
}

/// <summary>The quests panel, with a tab each for career, daily and seasonal tasks.</summary>
public sealed class QuestsPopupPresenter : UiPresenter<QuestPopupData>
{
    [Authored] List<QuestsTabPresenter> questTabs = [];

    protected override void OnLoaded() => questTabs.ForEach(tab => tab.TabButton.OnClick += _ => ShowTab(tab.TabType));

    protected override void OnSetInitialData() => ShowTab(UiData.InitialTab);

    void ShowTab(QuestsTabType tabType) => questTabs.ForEach(tab => tab.Show(tab.TabType == tabType));
}
