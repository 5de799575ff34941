namespace Quorvel.Engine.Tests;

public sealed class AssetTests
{
    const string Dot = """<svg viewBox="0 0 40 20" xmlns="http://www.w3.org/2000/svg"><circle id="dot" cx="20" cy="10" r="9"/></svg>""";
    const string Plate = "<Template><Object name='Plate'><Waiter/></Object></Template>";

    [Fact]
    public void Assets_are_only_found_by_address_name_and_label()
    {
        using var folder = new AssetFolder(
            ("units/cook.xml", Plate), ("units/cook_behavior.json", "{}"), ("units/fx/vfx_hit.xml", Plate),
            ("figures/cook.svg", Dot), ("sheets/Ui/button.svg", Dot), ("pictures/sky.svg", Dot),
            ("units/labels.json", """[{ "match": "(.+)_behavior", "labels": ["$1"] }, { "match": "vfx_.*", "labels": ["battle", "effects"] }]"""),
            ("menu/vfx_open.xml", Plate), ("texts/en.txt", "hello"), ("resources/Generated/Build.txt", "42"), ("menu/twin.json", "[]"), ("texts/twin.txt", ""));
        using var game = folder.Start();
        foreach (string key in (string[])["units/cook", "units/cook.xml", "cook", "cook.xml", "Assets/units/cook.xml"]) Assert.Equal("cook", Key(key));
        foreach (string key in (string[])["Cook", "ook", "../texts/en", "units/../texts/en.txt", "Ui", "resources/Generated/Build", "Build", "project"]) Assert.Null(Key(key));
        string? Key(string key) => AssetIndex.Current.Find(key)?.Name;

        Assert.Equal(["figures/cook.svg", "units/cook.xml", "units/cook_behavior.json"], AssetIndex.Current.FindLabelled("cook").Select(f => f.ToString()));
        Assert.Equal(["units/cook_behavior.json"], Located<TextAsset>("cook"));
        Assert.Equal(["units/cook.xml"], Located<Waiter>("cook"));
        Assert.Equal(["units/fx/vfx_hit.xml"], Located<SceneObject>("effects"));
        Assert.Empty(Located<SceneObject>("nothing"));
        static IEnumerable<string> Located<T>(string label) => AssetSystem.Locate(label, typeof(T)).Result!.Select(l => l.PrimaryAddress);

        Assert.Equal("42", Packaged.Load<TextAsset>("Generated/Build")!.Text);
        Assert.Null(Packaged.Load<TextAsset>("Generated/../../texts/en"));
        Assert.Contains("menu/twin.json and texts/twin.txt have the same name", Assert.Single(game.Errors));
    }

    [Fact]
    public void A_shared_template_applies_to_every_figure_without_one_of_its_own()
    {
        using var folder = new AssetFolder(("figures/cook_anna.svg", Dot), ("figures/cook_bert.svg", Dot), ("figures/cook_bert_ascended.svg", Dot),
            ("units/Cooks.xml", """<Template for="(cook_[a-z]+): $1_castle" params="id"><Object name="{id} in the castle"/></Template>"""),
            ("units/cook_bert_castle.xml", "<Template><Object name='Bert'/></Template>"),
            ("units/Torn.xml", """<Template for="(cook: $1_torn"><Object/></Template>"""));
        using var game = folder.Start();
        Assert.Equal("cook_anna in the castle", game.Load<SceneObject>("cook_anna_castle").Result!.Name);
        Assert.Equal("Bert", game.Load<SceneObject>("cook_bert_castle").Result!.Name);
        Assert.Null(AssetIndex.Current.Find("cook_bert_ascended_castle"));
        Assert.StartsWith("units/Torn.xml: ", Assert.Single(game.Errors));
    }

    [Fact]
    public void Assets_are_unloaded_with_their_last_use()
    {
        using var folder = new AssetFolder(("figures/cook.svg", Dot), ("data/Menu.json", """{ "$type": "Menu", "dishes": "soup" }"""),
            ("cook.xml", "<Template><Object name='cook'><HeroLook face='#this' menu='@Menu'/><SpriteRenderer sprite='cook:dot'/></Object></Template>"));
        using var game = folder.Start();

        var first = AssetSystem.Load<SceneObject>("cook");
        Assert.Equal((true, false, AssetStatus.None), (first.IsValid, first.IsDone, first.Status));
        game.Frame();
        var second = AssetSystem.Load<SceneObject>("cook.xml");
        Assert.True(second.IsDone);
        Assert.Same(first.Result, second.Result);
        var menu = game.Load<Menu>("Menu").Result!;
        Assert.Same(menu, second.Result!.Get<HeroLook>()!.Menu);

        var sheet = AssetSystem.Load<SpriteSheet>("figures/cook").Result!;
        Assert.True(AssetSystem.Release(first));
        Assert.False(AssetSystem.Release(first));
        Assert.True(second.IsValid);
        Assert.True(AssetSystem.ReleaseInstance(second.Result!));
        Assert.False(second.IsValid);
        Assert.Null(second.Result);

        // The figure and the menu are still in use, so the change to the menu is kept.
        Assert.True(sheet.IsAlive());
        menu.Dishes[0] = "burnt soup";
        var again = game.Load<SceneObject>("cook");
        Assert.Same(menu, again.Result!.Get<HeroLook>()!.Menu);
        AssetSystem.Release(again);
    }

    [Fact]
    public void A_copy_keeps_its_prototype_loaded_until_it_is_destroyed_with_its_scene()
    {
        using var folder = new AssetFolder(("cook.xml", Plate), ("scenes/Next.xml", "<Scene/>"));
        using var game = folder.Start();
        var cook = game.Load<SceneObject>("cook");
        var prototype = cook.Result;
        AssetSystem.Instantiate("cook", parent: null);
        AssetSystem.Release(cook);
        Assert.True(prototype.IsAlive());
        Scenes.Load("scenes/Next", SceneLoadMode.Single);
        game.Frame();
        Assert.False(prototype.IsAlive());
    }

    [Fact]
    public void Objects_kept_across_scenes_keep_their_pictures()
    {
        using var folder = new AssetFolder(("sheets/Ui/plate.svg", Dot), ("pictures/sky.svg", Dot), ("scenes/Next.xml", "<Scene/>"),
            ("scenes/First.xml", "<Scene><Object name='panel'><SpriteRenderer sprite='Ui:plate'/></Object></Scene>"));
        using var game = folder.Start();
        Scenes.Load("scenes/First", SceneLoadMode.Single);
        game.Frame();
        var panel = Scenes.FindActive("panel")!;
        var plate = panel.Get<SpriteRenderer>()!.Sprite!;
        panel.KeepAcrossScenes();
        // An object that doesn't come from a file has no assets to keep.
        new SceneObject("counter").KeepAcrossScenes();
        Scenes.Load("scenes/Next", SceneLoadMode.Single);
        game.Frame();
        var sky = game.Load<Sprite>("pictures/sky");
        Assert.NotEqual(plate.Uv, sky.Result!.Uv);

        AssetSystem.Release(sky);
        EngineObject.DestroyNow(panel);
        Assert.Equal(plate.Uv, game.Load<Sprite>("pictures/sky").Result!.Uv);
        Assert.Silent(game.Errors);
    }

    [Fact]
    public void A_reference_loads_its_asset_again_after_a_release()
    {
        using var folder = new AssetFolder(("data/Menu.json", """{ "$type": "Menu", "dishes": "soup" }"""));
        using var game = folder.Start();
        var (reference, twin) = (new AssetRef<Menu>("Menu"), new AssetRef<Menu>("data/Menu.json"));
        Assert.Equal(reference, twin);
        Assert.Same(reference.RuntimeKey, twin.RuntimeKey);
        Assert.False(reference.Handle.IsValid);

        reference.Load();
        game.Frame();
        var menu = reference.Handle.Result!;
        AssetSystem.Release(reference.Handle);
        Assert.False(reference.Handle.IsValid);
        reference.Load();
        game.Frame();
        Assert.NotSame(menu, reference.Handle.Result);
    }

    [Fact]
    public void Assets_may_refer_to_each_other_in_a_cycle()
    {
        using var folder = new AssetFolder(
            ("a.xml", "<Template><Object name='a'><Neighbour next='@b'/></Object></Template>"),
            ("b.xml", "<Template><Object name='b'><Neighbour next='@a'/></Object></Template>"),
            ("hen.xml", "<Template><Use template='egg'/></Template>"), ("egg.xml", "<Template><Use template='hen'/></Template>"));
        using var game = folder.Start();
        var a = game.Load<Neighbour>("a");
        Assert.Same(a.Result, a.Result!.Next!.Next);
        var b = a.Result.Next;
        AssetSystem.Release(a);
        Assert.True(b.IsAlive());
        AssetSystem.UnloadUnreferenced();
        Assert.False(b.IsAlive());

        // Templates that use each other can't be built, and have no components to find.
        Assert.Empty(AssetSystem.Locate("hen", typeof(Neighbour)).Result!);
    }

    [Fact]
    public void Failed_loads_report_their_error_and_succeed_once_the_file_is_fixed()
    {
        using var folder = new AssetFolder(
            ("cook.xml", "<Template><Object><Neighbour next='@b'/></Object></Template>"),
            ("b.xml", "<Template><Object><Neighbor/></Object></Template>"));
        using var game = folder.Start();
        Assert.Equal(AssetStatus.Failed, game.Load<SceneObject>("nobody").Status);
        var error = Assert.IsType<AuthoringException>(game.Load<SceneObject>("cook").Error);
        Assert.StartsWith("b.xml(1): there is no component 'Neighbor', did you mean 'Neighbour'", error.Faults[0]);

        folder.Write("b.xml", "<Template><Object><Neighbour/></Object></Template>");
        Assert.Null(game.Load<SceneObject>("cook").Error);
        Assert.IsType<InvalidCastException>(game.Load<Menu>("cook").Error);
        Assert.Silent(game.Errors);
    }

    [Fact]
    public void A_damaged_picture_in_a_text_is_reported_once_and_left_out()
    {
        using var folder = new AssetFolder(("sheets/Coins/gold.svg", "<svg"));
        using var game = folder.Start();
        var text = new SceneObject("Price", asRect: true).Add<Text>();
        text.Content = "100";
        Assert.Equal(3, text.CharacterCount);
        text.Content = "<sprite=\"Coins\" name=\"gold\"> 5";
        Assert.Equal(3, text.CharacterCount);
        text.Content = "<sprite=\"Coins\" name=\"gold\"> 15";
        Assert.Equal(4, text.CharacterCount);
        Assert.Contains("gold.svg", Assert.Single(game.Errors));
    }

    [Fact]
    public void AssetCheck_names_the_file_that_passes_a_faulty_parameter()
    {
        using var folder = new AssetFolder(
            ("Plate.xml", "<Template params='width'><Object size='{width},1'/></Template>"), ("Table.xml", "<Template><Use template='Plate' width='wide'/></Template>"));
        Assert.Equal("Plate.xml(1): size requires 2 numbers, not 'wide,1' (in Table.xml)", Assert.Single(AssetCheck.Run(folder.Options)));
    }

    [Fact]
    public void AssetCheck_reports_every_faulty_file()
    {
        using var folder = new AssetFolder(
            ("figures/cook.svg", Dot), ("pictures/torn.svg", "<svg viewBox='0 0 1'/>"),
            ("pictures/cut.svg", "<svg viewBox='0 0 8 8' width='32' height='32' xmlns='http://www.w3.org/2000/svg'/>"),
            ("good.xml", Plate), ("Part.xml", "<Template params='who'><Object name='{who}'/></Template>"),
            ("Hall.xml", "<Scene><Object><Waitor/></Object><Use template='Part' who='1'/></Scene>"), ("Menu.json", """{ "$type": "Menu", "dishs": "soup" }"""),
            ("Prices.json", """{ "soup" 3 }"""), ("UsesTorn.xml", "<Template><Object><SpriteRenderer sprite='@torn'/></Object></Template>"),
            ("Spare.xml", "<Template params='width=1'><Object/></Template>"), ("Text1.xml", "<Template><Object><Neighbour>#it</Neighbour></Object></Template>"),
            ("Text2.xml", "<Template><Object><Neighbour id='it'>#it</Neighbour></Object></Template>"));
        Assert.Equal(
            ["Hall.xml(1)", "Menu.json(1)", "Prices.json(1)", "Spare.xml(1)", "Text1.xml(1)", "Text2.xml(1)", "pictures/cut.svg(1)", "pictures/torn.svg(1)"],
            AssetCheck.Run(folder.Options).Select(f => f[..f.IndexOf(':')]));
    }
}

sealed class Neighbour : Component
{
    [Authored] internal Neighbour? Next;
}
