using System.Collections;

namespace Quorvel.Engine.Tests;

public sealed class SceneTests : IDisposable
{
    readonly CodeScenes scenes = [];
    HeadlessHost game = HeadlessHost.Start();

    public SceneTests()
    {
        Scenes.Source = scenes;
        Recorder.Seen.Clear();
        foreach (string name in new[] { "A", "B", "C" })
            scenes[$"scenes/{name}"] = () => [CodeScenes.Object<Recorder>(name, null, false, CodeScenes.Object<Recorder>($"{name}1"))];
        scenes["Faulty"] = () =>
        {
            CodeScenes.Object<Recorder>("half");
            throw new InvalidDataException("Faulty.xml(3): no such class");
        };
    }

    public void Dispose() => game.Dispose();

    static string Listed => string.Join(' ', Scenes.Loaded.Select(s => s == Scenes.Active ? $"[{s.Name}]" : s.Name));

    SceneLoad Load(string name, SceneLoadMode mode)
    {
        var load = Scenes.Load($"scenes/{name}", mode);
        Assert.False(load.IsDone);
        game.Frame();
        Assert.True(load.IsDone);
        return load;
    }

    [Fact]
    public void Scenes_are_loaded_and_unloaded_as_a_whole_and_the_last_one_stays()
    {
        List<string> told = [];
        Scenes.SceneLoaded += (s, mode) => told.Add($"{s.Name} {mode}");
        Scenes.SceneUnloaded += s => told.Add($"{s.Name} gone");
        var a = Load("A", SceneLoadMode.Single).Scene!;
        var b = Load("B", SceneLoadMode.Additive).Scene!;
        Assert.Equal("[A] B", Listed);
        Assert.Equal(["Start gone", "A Single", "B Additive"], told);

        Scenes.SetActive(b);
        var survivor = new SceneObject("survivor");
        Assert.Equal(b, survivor.Scene);
        survivor.KeepAcrossScenes();
        var traveller = new SceneObject("traveller");
        Scenes.Move(traveller, a);
        Assert.Equal(("B1", "traveller", null), (Scenes.FindActive("/B/B1")?.Name, Scenes.FindActive("traveller")?.Name, Scenes.FindActive("/B1")));

        var (first, second) = (Scenes.Unload(b), Scenes.Unload(a));
        Assert.Equal("A [B]", Listed);
        game.Frame();
        Assert.True(first.IsDone && second.IsDone);
        Assert.Equal("[A]", Listed);
        Assert.True(traveller.IsAlive() && Scenes.Unload(a).IsDone);

        Load("C", SceneLoadMode.Single);
        Assert.Equal("[C]", Listed);
        Assert.False(traveller.IsAlive());
        Assert.Equal((true, null), (survivor.IsAlive(), survivor.Scene));
        Assert.Silent(game.Errors);
    }

    [Fact]
    public void A_scene_that_fails_to_load_reports_the_error_and_leaves_no_objects()
    {
        Load("A", SceneLoadMode.Single);
        int before = ObjectCount;
        var (faulty, missing) = (Scenes.Load("Faulty", SceneLoadMode.Single), Scenes.Load("nowhere", SceneLoadMode.Additive));
        game.Frame();
        Assert.Equal("Faulty.xml(3): no such class", faulty.Error?.Message);
        Assert.NotNull(missing.Error);
        Assert.Equal(("[A]", before), (Listed, ObjectCount));
    }

    static int ObjectCount
    {
        get
        {
            List<Transform> all = [];
            Components.All(all, inactive: true);
            return all.Count;
        }
    }

    sealed class Boot : Component
    {
        protected internal override void OnStart() => StartRoutine(Go());

        IEnumerator Go()
        {
            yield return Scenes.Load("Main", SceneLoadMode.Single);
            // Never reached, as the routine ended with its scene.
            Recorder.Seen.Add("never");
        }
    }

    sealed class Flow : IInitializable
    {
        public void Initialize() =>
            Scenes.Load("Menu", SceneLoadMode.Additive).Completed += load => Scenes.SetActive(((SceneLoad)load).Scene!);
    }

    sealed class Survivor : Component;

    [Fact]
    public void Starting_the_game_repeatedly_leaves_no_objects_behind()
    {
        scenes["Boot"] = () => [CodeScenes.Object<Boot>("Boot")];
        scenes["Project"] = () => [CodeScenes.Context("Project", [], b => b.Bind<Survivor>().FromNewObject("Survivor").Eager())];
        scenes["Main"] = () => [CodeScenes.Context("Main", [], b => b.Bind<Flow>().ToInterfaces())];
        scenes["Menu"] = () => [CodeScenes.Context("Menu", ["Nowhere", "Main"], _ => { }), CodeScenes.Object<Recorder>("menu")];

        for (int run = 0; run < 3; run++)
        {
            game.Dispose();
            string assets = Directory.CreateTempSubdirectory("quorvel-test").FullName;
            File.WriteAllText(Path.Combine(assets, "project.json"), """{ "firstScene": "Boot", "projectContext": "Project" }""");
            game = HeadlessHost.Start(new() { Assets = assets });
            Scenes.Source = scenes;
            int count = 0;
            for (int reload = 0; reload < 3; reload++)
            {
                game.RunUntil(() => Scenes.Active.Name == "Menu", maxSeconds: 1);
                Assert.Equal("Main [Menu]", Listed);
                var survivor = Scenes.Find("Menu")!.Container!.Resolve<Survivor>();
                Assert.Null(survivor.Owner.Scene);
                if (reload == 0) count = ObjectCount;
                Assert.Equal(count, ObjectCount);
                Scenes.Load("Boot", SceneLoadMode.Single);
                game.Frame();
            }
            Assert.DoesNotContain("never", Recorder.Take());
            Assert.Silent(game.Errors);
            Directory.Delete(assets, true);
        }
    }
}
