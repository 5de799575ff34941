using Quorvel.Engine;
using Quorvel.PowerUps;
using Quorvel.Spells;
using Quorvel.Ui;

namespace Quorvel.Crafting;

public sealed record CraftingRoomData(CraftingRoomPresenter.Tab InitialTab) : IUiData<CraftingRoomData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.CraftingRoomPanel;
    public static CraftingRoomData Sample => new(CraftingRoomPresenter.Tab.Crafting);
}

/// <summary>The room for crafting spells, choosing the three to take into PvP battles, and viewing power-ups.</summary>
public sealed class CraftingRoomPresenter : UiPresenter<CraftingRoomData>
{
    public enum Tab
    {
        Crafting = 0,
        SpellSelection = 1,
        PowerUps = 2,
    }

    /// <summary>In the order of <see cref="Tab"/>.</summary>
    [Authored] List<AnimatedTabButton> tabButtons = [];
    [Authored] CraftingTabPresenter craftingTab = null!;
    [Authored] SpellSelectionTabPresenter spellSelectionTab = null!;
    [Authored] PowerUpsTabPresenter powerUpsTab = null!;

    /// <summary>Floats above the cauldron, and shows the spell or power-up that is selected.</summary>
    [Authored] SceneObject floating = null!;
    [Authored] Image floatingPicture = null!;

    protected override void OnLoaded() => spellSelectionTab.Chosen = powerUpsTab.Chosen = Float;

    protected override void OnSetInitialData() => SetTab(UiData.InitialTab);

    [AuthoredAction]
    public void SetTab(Tab tab)
    {
        for (int i = 0; i < tabButtons.Count; i++)
            tabButtons[i].SetToggled(i == (int)tab);
        craftingTab.SetVisible(tab == Tab.Crafting);
        spellSelectionTab.SetVisible(tab == Tab.SpellSelection);
        powerUpsTab.SetVisible(tab == Tab.PowerUps);
    }

    void Float(Sprite? picture)
    {
        floating.SetActive(picture is not null);
        if (picture == floatingPicture.Sprite)
            return;
        floatingPicture.Sprite = picture;
        floating.Transform.Land();
    }

    public override void OnBackKey()
    {
        if (!spellSelectionTab.StepBack())
            Close();
    }

    protected override void OnClosed()
    {
        craftingTab.SetVisible(false);
        spellSelectionTab.SetVisible(false);
        powerUpsTab.SetVisible(false);
    }
}

/// <summary>A tab button with a selected state.</summary>
public sealed class AnimatedTabButton : Component
{
    [Authored] SceneObject toggled = null!, untoggled = null!;

    public void SetToggled(bool on)
    {
        if (on && !toggled.ActiveSelf)
            Transform.GiveWay();
        toggled.SetActive(on);
        untoggled.SetActive(!on);
    }
}
