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
/// The assets of one part of the main menu, kept from their first use until the menu's scene is unloaded. Leaving a tab frees nothing, as switching
/// tabs must be immediate.
/// </summary>
abstract class MainMenuPartLoadingConfig : IDisposable
{
    [Inject] readonly IconFactory icons = null!;
    [Inject] readonly IUiService ui = null!;
    [Inject] readonly IAssetLoader assets = null!;
    [Inject] readonly ICoroutineService coroutines = null!;

    /// <summary>Shared by all callers that wait for it.</summary>
    Routine? loading;

    protected virtual SpriteCategories[] Icons => [];
    protected virtual string[] Assets => [];
    protected virtual AssetReferenceUiDefinition[] Views => [];
    protected static UiTemplatesCatalogue Catalogue => UiViews.Catalogue;

    /// <summary>Evaluated for each load, as they change with the player's progress.</summary>
    protected virtual IEnumerable<string> Labels => [];

    /// <summary>Returns routines that the caller runs in parallel and waits for.</summary>
    public List<IEnumerator> GetMainLoadRoutines()
    {
        loading ??= coroutines.StartCoroutine(LoadOnce());

        // Loaded on each call, as low memory unloads assets that aren't shown. Those still loaded cost nothing.
        return [.. Assets.Select(assets.LoadAsset<SceneObject>), assets.LoadAssetsByLabels<SceneObject>(Labels), Join(loading)];

        static IEnumerator Join(Routine running) { yield return running; }
    }

    public IEnumerator Load() => CoroutineHelper.RunInParallel(coroutines, GetMainLoadRoutines());

    /// <summary>Protects the assets of a part that is visible when memory runs low: its pools may have to create another monster, projectile or particle at any time.</summary>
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
        // Preloading activates a view for a moment, and it requests its icons then.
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

/// <summary>The trainer, and the effects shared by the menu's views.</summary>
sealed class MainMenuLoadingConfig : MainMenuPartLoadingConfig
{
    internal static readonly string[] Effects =
        ["FlyingResourceForUi", "FlyingParticleForUnitUpgrade", "vfx_success", "VFX_DropDust", "VFX_StepDust"];

    /// <summary>The label of the effects shown when monsters on the map are touched.</summary>
    internal const string MonsterDeaths = "map_deaths";

    protected override string[] Assets => Effects;
    protected override IEnumerable<string> Labels => ["animation_hero_trainer", MonsterDeaths];
}

/// <summary>The views around the tabs, and their icons.</summary>
sealed class MainMenuUiLoadingConfig : MainMenuPartLoadingConfig
{
    protected override SpriteCategories[] Icons =>
        [SpriteCategories.Shared, SpriteCategories.Resources, SpriteCategories.LootContainer, SpriteCategories.Arena, SpriteCategories.UnitBackgrounds];

    protected override AssetReferenceUiDefinition[] Views =>
        [Catalogue.MainMenuBottomBar, Catalogue.TopBar, Catalogue.TabBackgroundPanel, Catalogue.FlyingResourcesContainer, Catalogue.QuestToaster, Catalogue.PveMap];
}

/// <summary>Icons and views shared by several tabs.</summary>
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

/// <summary>The castle at its current stage, with its garrison and its monsters.</summary>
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
