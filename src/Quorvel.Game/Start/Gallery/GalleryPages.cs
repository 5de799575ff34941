using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Gallery;

/// <summary>Shows one page for each tab.</summary>
sealed class GalleryPages : Component
{
    [Authored] List<TabButtonView> tabs = [];
    [Authored] List<SceneObject> pages = [];

    protected override void OnStart()
    {
        foreach (var tab in tabs)
        {
            tab.SetSelectable(true);
            tab.OnClick += Show;
        }
        Show(tabs[0]);
    }

    void Show(TabButtonView chosen)
    {
        for (int i = 0; i < tabs.Count; i++)
        {
            tabs[i].SetSelected(tabs[i] == chosen);
            pages[i].SetActive(tabs[i] == chosen);
        }
    }
}
