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
    public void Loading_a_label_loads_valid_assets_and_reports_broken_ones()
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
    public void Asset_stays_loaded_while_in_use()
    {
        Run(loader.LoadAsset<SceneObject>("crate"));
        var crate = loader.GetAssetInstance<SceneObject>("crate")!;
        Assert.NotNull(loader.GetAssetInstance<SpriteRenderer>("crate"));
        loader.UnloadAllUnusedAssets();
        Assert.True(loader.IsAssetLoaded("crate"));

        // Releasing an instance twice must not release the other one's use.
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
    public void Getting_an_unloaded_or_wrong_asset_throws()
    {
        Run(loader.LoadAssetReference<SpriteSheet>(new AssetRef("sheets/Missing")));
        Run(loader.LoadAsset<SpriteSheet>("sheets/Resources"));
        Assert.Equal("asset with key: crate is not loaded!", Assert.Throws<NotInRuntimeCacheException>(() => loader.GetAsset<SceneObject>("crate")).Message);
        Assert.Contains("but of type null", Assert.Throws<NotInRuntimeCacheException>(() => loader.GetAsset<SpriteSheet>(new AssetRef("sheets/Missing"))).Message);
        Assert.Throws<NotSupportedException>(() => loader.GetAssetInstance<SceneObject>("sheets/Resources"));
    }

    [Fact]
    public void Loading_a_view_with_a_broken_template_fails_and_can_be_retried()
    {
        var view = new AssetReferenceUiDefinition();
        view.Resolve("broken");
        var answers = new List<UiPresenter?>();
        for (int i = 0; i < 2; i++) Run(new UiLoaderAssetReferenceTemplate(loader, coroutines).LoadUi(view, (_, presenter) => answers.Add(presenter)));
        Assert.Equal([null, null], answers);
        Assert.Equal(["cellar/broken", "cellar/broken"], failures);
    }

    [Fact]
    public void Instances_belong_to_the_current_context_or_else_to_the_main_scene()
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

        // The first instance was destroyed with its scene, so it must not keep the asset loaded.
        loader.SetContextContainer(Scenes.Find("Main")!.Container!);
        loader.ReleaseAssetInstance(second);
        loader.TryUnloadAsset("crate");
        Assert.False(loader.IsAssetLoaded("crate"));
    }

    [Fact]
    public void Icons_disappear_with_their_sheet_and_missing_ones_are_null()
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
    public void Loading_a_sprite_is_cancelled_when_coroutines_are_stopped()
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
