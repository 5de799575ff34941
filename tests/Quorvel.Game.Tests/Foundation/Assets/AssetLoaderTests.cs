using System.Collections;
using Quorvel.Application;
using Quorvel.Assets;
using Quorvel.Engine;
using Quorvel.Engine.Tests;
using Quorvel.Ui;

namespace Quorvel.Tests.Assets;

public sealed class AssetLoaderTests : IDisposable
{
    const string Icon = """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 8 8" width="8" height="8"><rect width="8" height="8"/></svg>""";

    readonly AssetFolder files = new(
        ("Main.xml", """<Scene><Object name="Context"><SceneContext name="Main"/></Object></Scene>"""),
        ("Battle.xml", """<Scene><Object name="Context"><SceneContext name="Battle" parent="Main"/></Object></Scene>"""),
        ("cellar/crate.xml", """<Template><Object name="Crate"><SpriteRenderer/></Object></Template>"""),
        ("cellar/barrel.xml", """<Template><Object name="Barrel"/></Template>"""),
        ("cellar/broken.xml", """<Template><Object name="Broken"><Nonsense/></Object></Template>"""),
        ("cellar/labels.json", """[{ "match": ".*", "labels": ["cellar"] }]"""),
        ("sheets/Resources/icon_gold.svg", Icon),
        ("pictures/harvest.svg", Icon));

    readonly HeadlessHost game;
    readonly CoroutineService coroutines;
    readonly AssetLoader loader;
    readonly List<string> failures = [];

    public AssetLoaderTests()
    {
        game = HeadlessHost.Start(files.Options with { FirstScene = "Main" });
        game.RunUntil(() => Scenes.IsLoaded("Main"), 1);
        coroutines = new SceneObject("Coroutines").Add<CoroutineService>();
        loader = new(coroutines, Scenes.Find("Main")!.Container!) { ExceptionHandler = e => failures.AddRange(e.RequestedAssets) };
    }

    public void Dispose()
    {
        game.Dispose();
        files.Dispose();
    }

    void Run(IEnumerator load)
    {
        var routine = coroutines.StartCoroutine(load);
        game.RunUntil(() => !routine.IsRunning, 1);
    }

    [Fact]
    public void A_label_brings_all_that_can_be_loaded_and_tells_of_the_rest()
    {
        Run(loader.LoadAssetsByLabel<SceneObject>("cellar"));
        Assert.Equal(["barrel", "crate"], loader.GetAssetKeysForLabel("cellar").Order());
        Assert.Equal(["broken"], failures);

        loader.GetAsset<SceneObject>("crate");
        loader.TryUnloadAssetsByLabel("cellar");
        Assert.True(loader.IsAssetLoaded("crate"));
        Assert.False(loader.IsAssetLoaded("barrel"));
    }

    [Fact]
    public void An_asset_stays_as_long_as_somebody_uses_it()
    {
        Run(loader.LoadAsset<SceneObject>("crate"));
        var crate = loader.GetAssetInstance<SceneObject>("crate")!;
        Assert.NotNull(loader.GetAssetInstance<SpriteRenderer>("crate"));
        loader.UnloadAllUnusedAssets();
        Assert.True(loader.IsAssetLoaded("crate"));

        // Released twice, it must not take the use of the other copy.
        loader.ReleaseAssetInstance(crate);
        loader.ReleaseAssetInstance(crate);
        loader.TryUnloadAsset("crate");
        Assert.True(loader.IsAssetLoaded("crate"));
        Assert.Equal("crate", loader.GetAssetKeyFromLoadedObject(crate));

        loader.ReleaseAssetInstance("crate");
        loader.ReleaseAsset("crate");
        loader.TryUnloadAsset("crate");
        Assert.False(loader.IsAssetLoaded("crate"));
        game.Frame();
        Assert.False(crate.IsAlive());
    }

    [Fact]
    public void Who_takes_what_is_not_there_hears_what_he_did_wrong()
    {
        Run(loader.LoadAssetReference<SpriteSheet>(new AssetRef("sheets/Missing")));
        Run(loader.LoadAsset<SpriteSheet>("sheets/Resources"));
        Assert.Equal("asset with key: crate is not loaded!", Assert.Throws<NotInRuntimeCacheException>(() => loader.GetAsset<SceneObject>("crate")).Message);
        Assert.Contains("but of type null", Assert.Throws<NotInRuntimeCacheException>(() => loader.GetAsset<SpriteSheet>(new AssetRef("sheets/Missing"))).Message);
        Assert.Throws<NotSupportedException>(() => loader.GetAssetInstance<SceneObject>("sheets/Resources"));
    }

    [Fact]
    public void Who_waits_for_a_view_hears_that_its_template_is_broken_and_may_try_again()
    {
        var view = new AssetReferenceUiDefinition();
        view.Resolve("broken");
        var answers = new List<UiPresenter?>();
        for (int i = 0; i < 2; i++) Run(new UiLoaderAssetReferenceTemplate(loader, coroutines).LoadUi(view, (_, presenter) => answers.Add(presenter)));
        Assert.Equal([null, null], answers);
        Assert.Equal(["cellar/broken", "cellar/broken"], failures);
    }

    [Fact]
    public void Copies_are_made_by_the_scene_that_plays_and_by_the_main_one_after_it()
    {
        Run(loader.LoadAsset<SceneObject>("crate"));
        Run(loader.LoadScene("Battle", SceneLoadMode.Additive));
        loader.SetContextContainer(loader.GetSceneInstance("Battle").Scene.Container!);
        Assert.Equal("Battle", loader.GetAssetInstance<SceneObject>("crate")!.Scene!.Name);

        loader.UnloadScene("Battle");
        game.Frame();
        var second = loader.GetAssetInstance<SceneObject>("crate")!;
        Assert.Equal("Main", second.Scene!.Name);
        Assert.Null(loader.UnloadScene("Battle"));

        // The first copy went with its scene: it keeps nothing in memory any more.
        loader.SetContextContainer(Scenes.Find("Main")!.Container!);
        loader.ReleaseAssetInstance(second);
        loader.TryUnloadAsset("crate");
        Assert.False(loader.IsAssetLoaded("crate"));
    }

    [Fact]
    public void No_icon_outlives_its_sheet_and_a_missing_one_costs_only_itself()
    {
        var sprites = new SpriteProvider(loader, new SpriteCatalogue(), coroutines);
        Assert.Null(sprites.GetSprite("icon_gold", "Resources"));

        Run(sprites.PreloadSpriteType("Resources"));
        Run(sprites.PreloadSpriteType("Resources"));
        Run(sprites.PreloadSpriteType("Social"));
        Assert.NotNull(sprites.GetSprite("icon_gold", "Resources"));
        Assert.Null(sprites.GetSprite("icon_silver", "Resources"));
        Assert.Equal((1, 0), (sprites.GetSpriteCount("Resources"), sprites.GetSpriteCount("Social")));

        sprites.ReleaseSpriteType("Resources");
        loader.UnloadAllUnusedAssets();
        Assert.NotNull(sprites.GetSprite("icon_gold", "Resources"));

        sprites.ReleaseSpriteType("Resources");
        loader.UnloadAllUnusedAssets();
        Assert.Null(sprites.GetSprite("icon_gold", "Resources"));
        Run(sprites.PreloadSpriteType("Resources"));
        Assert.NotNull(sprites.GetSprite("icon_gold", "Resources"));
        Assert.Throws<ArgumentException>(() => sprites.ReleaseSpriteType("Sweets"));
    }

    [Fact]
    public void Whoever_waits_for_a_picture_while_the_game_begins_anew_is_called_off()
    {
        var sprites = new SpriteProvider(loader, new SpriteCatalogue(), coroutines);
        Task<Sprite> stopped = null!, loaded = null!;
        game.Do(() => stopped = sprites.GetAssetSpriteAdhoc("harvest"));
        Assert.False(stopped.IsCompleted);
        game.Do(coroutines.StopAllCoroutines);
        game.RunUntil(() => stopped.IsCompleted, 1);
        Assert.True(stopped.IsCanceled);

        game.Do(() => loaded = sprites.GetAssetSpriteAdhoc("harvest"));
        game.RunUntil(() => loaded.IsCompletedSuccessfully, 1);
    }
}
