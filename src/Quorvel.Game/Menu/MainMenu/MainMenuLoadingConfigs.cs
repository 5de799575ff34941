using System.Collections;
using Quorvel.Application;
using Quorvel.Assets;
using Quorvel.Castle;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Garrison;
using Quorvel.Ui;

namespace Quorvel.MainMenu;

/// <summary>
/// What one part of the main menu keeps in memory, from the first time that it is wanted until the menu's scene goes: tabs change at once,
/// so leaving one frees nothing.
/// </summary>
abstract class MainMenuPartLoadingConfig : IDisposable
{
    [Inject] readonly IconFactory icons = null!;
    [Inject] readonly IUiService ui = null!;
    [Inject] readonly IAssetLoader assets = null!;
    [Inject] readonly ICoroutineService coroutines = null!;

    /// <summary>Whoever comes while it is under way waits for the same one.</summary>
    Routine? loading;

    protected virtual SpriteCategories[] Icons => [];
    protected virtual string[] Assets => [];
    protected virtual AssetReferenceUiDefinition[] Views => [];
    protected static UiTemplatesCatalogue Catalogue => UiViews.Catalogue;

    /// <summary>What changes while the player climbs: asked for anew each time.</summary>
    protected virtual IEnumerable<string> Labels => [];

    /// <summary>To be run side by side, and waited for.</summary>
    public List<IEnumerator> GetMainLoadRoutines()
    {
        loading ??= coroutines.StartCoroutine(LoadOnce());

        // What is still there costs nothing, but low memory throws out what is not shown.
        return [.. Assets.Select(assets.LoadAsset<SceneObject>), assets.LoadAssetsByLabels<SceneObject>(Labels), Join(loading)];

        static IEnumerator Join(Routine running) { yield return running; }
    }

    public IEnumerator Load() => CoroutineHelper.RunInParallel(coroutines, GetMainLoadRoutines());

    /// <summary>For a part that is seen when memory gets low: pests, shots and sparks come from pools, which want to make one more at any moment.</summary>
    public IEnumerator KeepWhileOthersAreUnloaded()
    {
        List<string> kept = [.. Assets.Where(assets.IsAssetLoaded), .. Labels.SelectMany(assets.GetAssetKeysForLabel)];
        foreach (string key in kept)
            assets.GetAsset<SceneObject>(key);
        yield return null;
        kept.ForEach(assets.ReleaseAsset);
    }

    IEnumerator LoadOnce()
    {
        // Views are switched on for a moment when they come, and ask for their icons then.
        yield return CoroutineHelper.RunInParallel(coroutines, [.. Icons.Select(icons.PreloadIconsOfType)]);
        yield return CoroutineHelper.RunInParallel(coroutines, [.. Views.Select(ui.PreloadUi)]);
    }

    public void Dispose() => Unload();

    void Unload()
    {
        if (loading is null)
            return;
        Array.ForEach(Views, ui.UnloadUi);
        Array.ForEach(Icons, icons.ReleaseIconsOfType);
        Array.ForEach(Assets, assets.TryUnloadAsset);
        assets.TryUnloadAssetsByLabels(Labels);
    }
}

/// <summary>The trainer, and what flies and puffs in the menu's views, whoever opens them.</summary>
sealed class MainMenuLoadingConfig : MainMenuPartLoadingConfig
{
    internal static readonly string[] Effects =
        ["FlyingResourceForUi", "FlyingParticleForUnitUpgrade", "vfx_success", "VFX_DropDust", "VFX_StepDust", "vfx_monster_die_pve"];

    protected override string[] Assets => Effects;
    protected override IEnumerable<string> Labels => ["animation_hero_trainer"];
}

/// <summary>What stands around the tabs.</summary>
sealed class MainMenuUiLoadingConfig : MainMenuPartLoadingConfig
{
    protected override SpriteCategories[] Icons =>
        [SpriteCategories.Shared, SpriteCategories.Resources, SpriteCategories.LootContainer, SpriteCategories.Arena, SpriteCategories.UnitBackgrounds];

    protected override AssetReferenceUiDefinition[] Views =>
        [Catalogue.MainMenuBottomBar, Catalogue.TopBar, Catalogue.TabBackgroundPanel, Catalogue.FlyingResourcesContainer, Catalogue.QuestToaster, Catalogue.PveMap];
}

/// <summary>What several tabs share.</summary>
sealed class MainMenuUiTabLoadingConfig : MainMenuPartLoadingConfig
{
    protected override SpriteCategories[] Icons =>
    [
        SpriteCategories.UnitStats, SpriteCategories.Monsters, SpriteCategories.Units, SpriteCategories.UnitCards, SpriteCategories.PlayerIcons,
        SpriteCategories.Features, SpriteCategories.Spells, SpriteCategories.PowerUps,
    ];

    protected override AssetReferenceUiDefinition[] Views => [Catalogue.FloatingTextPanel, Catalogue.ArenaLadder, Catalogue.CollectableInfoPopup];
}

sealed class MainMenuUiBattleTabLoadingConfig : MainMenuPartLoadingConfig
{
    protected override AssetReferenceUiDefinition[] Views => [Catalogue.BattleTabPanel, Catalogue.PlayerProfilePopup, Catalogue.QuickSpellSwapPopup];
}

/// <summary>The castle in its present stage, its guards and its pests.</summary>
sealed class MainMenuUiCastleTabLoadingConfig(
    CastleMonsterDefinitions monsters, IGarrisonDataProvider garrison, IPlayersDataProvider players) : MainMenuPartLoadingConfig
{
    protected override string[] Assets => ["Castle"];
    protected override AssetReferenceUiDefinition[] Views => [Catalogue.CastleTabPanel];

    protected override IEnumerable<string> Labels =>
    [
        players.GetOwnPlayer().KitchenStageId ?? KitchenStageDefinition.First, "CastleResourceView",
        .. monsters.GetMonsterDefinitionIdsForCastle(), .. garrison.GetActiveGarrisonUnitsForCastle(),
    ];
}

sealed class MainMenuUiEventsTabLoadingConfig : MainMenuPartLoadingConfig
{
    protected override AssetReferenceUiDefinition[] Views => [Catalogue.EventsTabPanel];
}
