namespace Quorvel.Engine.Tests;

public sealed class ContainerTests : IDisposable
{
    static readonly List<string> seen = [];
    readonly HeadlessHost game = HeadlessHost.Start();
    readonly CodeScenes scenes = [];

    public ContainerTests()
    {
        Scenes.Source = scenes;
        seen.Clear();
    }

    public void Dispose() => game.Dispose();

    Container Load(string name, Action<Binder> install, string parent = "", params SceneObject[] more)
    {
        scenes[name] = () => [CodeScenes.Context(name, [parent], install), .. more];
        var load = Scenes.Load(name, SceneLoadMode.Additive);
        game.Frame();
        Assert.Null(load.Error);
        return load.Scene!.Container!;
    }

    static string[] Take()
    {
        string[] taken = [.. seen];
        seen.Clear();
        return taken;
    }

    abstract class Service : IInitializable, ITickable, ILateTickable, IDisposable
    {
        protected Service() => Note("made");
        void Note(string what) => seen.Add($"{GetType().Name} {what}");
        public void Initialize() => Note("initialized");
        public void Tick() => Note("ticked");
        public void LateTick() => Note("late");
        public void Dispose() => Note("disposed");
    }

    interface IGreeting { string Text { get; } }
    sealed class First(Second second) : Service { public Second Second => second; }
    sealed class Second : Service;
    sealed class Quiet : Service;
    sealed class Lazybones : Service;

    [Fact]
    public void Services_are_created_initialized_ticked_and_disposed_in_binding_order()
    {
        Load("Main", b =>
        {
            b.Bind<Quiet>();
            b.Bind<First>().ToInterfaces();
            b.Bind<Second>().ToSelfAndInterfaces();
            b.Bind<Lazybones>().Eager();
        });
        // First requires Second, which is therefore created before it. Nothing requires Quiet.
        Assert.Equal(["Second made", "First made", "Lazybones made", "First initialized", "Second initialized",
            "First ticked", "Second ticked", "First late", "Second late"], Take());
        Scenes.Unload(Scenes.Find("Main")!);
        game.Frame();
        Assert.Equal(["First disposed", "Second disposed"], Take());
    }

    sealed class Secret : IGreeting { public string Text => "psst"; }
    sealed class Friend(Secret secret, IGreeting greeting, IReadOnlyList<IGreeting> all) { public object[] Got => [secret, greeting, .. all]; }
    sealed class Stranger(IGreeting greeting, Secret? secret) { public object?[] Got => [greeting, secret]; }
    sealed class Nosy(Secret secret) { public Secret Secret => secret; }
    sealed class Hello(string text) : IGreeting { public string Text => text; }

    [Fact]
    public void Restricted_services_are_hidden_from_other_classes_unless_a_separate_binding_offers_them()
    {
        var c = Load("Main", b =>
        {
            b.Bind<Secret>().WithId("it").OnlyFor<Friend>();
            b.Bind<IGreeting>().FromId<Secret>("it");
            b.Bind<Friend>();
            b.Bind<Stranger>();
            b.Bind<Nosy>();
        });
        var secret = c.Resolve<Secret>("it");
        Assert.Equal([secret, secret, secret], c.Resolve<Friend>().Got);
        Assert.Equal([secret, null], c.Resolve<Stranger>().Got);
        Assert.False(c.TryResolve<Secret>(out _));
        Assert.Contains("Nosy → Secret", Assert.Throws<InjectionException>(() => c.Resolve<Nosy>()).Message);

        var hidden = Load("Other", b => b.Bind<Secret>().ToSelfAndInterfaces().OnlyFor<Friend>());
        Assert.False(hidden.TryResolve<IGreeting>(out _));
        Assert.Equal(3, hidden.Create<Friend>().Got.Length);
    }

    sealed class Egg(Hen hen) { public Hen Hen => hen; }
    sealed class Hen(Farm farm) { public Farm Farm => farm; }
    sealed class Farm(IReadOnlyList<Egg> eggs) { public IReadOnlyList<Egg> Eggs => eggs; }
    sealed class WiseHen(Lazy<WiseEgg> egg, Func<Quiet> quiet) { public WiseEgg Egg => egg.Value; public Quiet Quiet => quiet(); }
    sealed class WiseEgg(WiseHen hen) { public WiseHen Hen => hen; }
    sealed class TwoWays
    {
        public TwoWays() { }
        public TwoWays(Hen hen) => _ = hen;
    }

    [Fact]
    public void Circular_dependencies_are_reported_with_their_chain_and_can_be_broken_with_Lazy()
    {
        var c = Load("Main", b =>
        {
            b.Bind<Egg>();
            b.Bind<Hen>();
            b.Bind<Farm>();
            b.Bind<TwoWays>();
            b.Bind<WiseHen>();
            b.Bind<WiseEgg>();
            b.Bind<Quiet>().Transient();
        });
        Assert.Contains("Egg → Hen → Farm → Egg", Assert.Throws<InjectionException>(() => c.Resolve<Egg>()).Message);
        Assert.Contains("several", Assert.Throws<InjectionException>(() => c.Resolve<TwoWays>()).Message);
        var hen = c.Resolve<WiseHen>();
        Assert.Same(hen, hen.Egg.Hen);
        Assert.NotSame(hen.Quiet, hen.Quiet);
    }

    class Base : Component
    {
        [Inject] protected IGreeting greeting = null!;
        [Inject] internal void Construct(IReadOnlyList<IGreeting> all) => seen.Add($"base {string.Join(' ', all.Select(g => g.Text))}");
        protected internal override void OnCreated() => seen.Add($"created, {greeting?.Text ?? "nothing"}");
    }

    sealed class View : Base
    {
        [Inject] internal void Inject(Hello? hello, int number = 7) => seen.Add($"view {hello?.Text} {number}");
    }

    sealed class Mixed(string name, IGreeting greeting, int number)
    {
        [Inject] internal readonly Container container = null!;
        public string Text => $"{name} {greeting.Text} {number} {container.Name}";
    }

    [Fact]
    public void Objects_are_injected_before_their_first_hook_and_containers_fall_back_to_their_parent()
    {
        var prototype = CodeScenes.Object<View>("view", null, false, CodeScenes.Object<View>("sleeper", v => v.Owner.SetActive(false)));
        var main = Load("Main", b => b.Bind<Hello>().ToInterfaces().WithArguments("main"));
        var battle = Load("Battle", b => b.Bind<Hello>().ToSelfAndInterfaces().WithArguments("battle"), "Main");
        battle.Instantiate(prototype);
        Assert.Equal(["base main battle", "view battle 7", "base main battle", "view battle 7", "created, battle"], Take());
        Assert.Equal("Anna battle 3 Battle", battle.Create<Mixed>(3, "Anna").Text);
        main.AddTo<View>(new SceneObject("plain"));
        Assert.Equal(["base main", "view  7", "created, main"], Take());

        // A disposed parent provides nothing more, but the services of its children continue to work.
        Scenes.Unload(Scenes.Find("Main")!);
        game.Frame();
        Assert.Throws<ContainerDisposedException>(() => main.Resolve<IGreeting>());
        Assert.Equal("battle", battle.Resolve<IGreeting>().Text);
        Assert.Silent(game.Errors);
    }

    sealed class Runner : Component
    {
        [Inject] internal Clerk clerk = null!;
        protected internal override void OnCreated() => seen.Add(clerk == null ? "created without clerk" : "created");
    }

    sealed class Clerk(Runner runner) { public Runner Runner => runner; }
    sealed class Lonely : Component
    {
        [Inject] Nosy nosy = null!;
        protected internal override void OnCreated() => seen.Add($"lonely {nosy == null}");
    }

    [Fact]
    public void Components_can_be_services_and_survive_a_failed_injection()
    {
        var placed = CodeScenes.Object<Runner>("placed", r => r.Owner.SetActive(false));
        var c = Load("Main", b =>
        {
            b.Bind<Runner>().FromNewObject("Runner").Eager();
            b.Bind<Clerk>();
        }, "", CodeScenes.Object<Lonely>("lonely"), placed);
        var runner = c.Resolve<Runner>();
        Assert.Equal(["created", "lonely True"], Take());
        Assert.Same(runner, runner.clerk.Runner);
        Assert.Equal(("Runner", "Main"), (runner.Name, runner.Owner.Scene!.Name));
        Assert.Same(runner.clerk, placed.Get<Runner>()!.clerk);
        Assert.Contains("Lonely → Nosy", Assert.Single(game.Errors));

        var found = Load("Other", b => b.Bind<Lonely>().FromLoadedScenes());
        Assert.Equal("lonely", found.Resolve<Lonely>().Name);
    }

    sealed class Heavy
    {
        internal static WeakReference Last = null!;
        public Heavy() => Last = new(this);
    }

    [Fact]
    public void Services_are_freed_with_their_scene_even_if_its_parent_container_stays()
    {
        Load("Main", _ => { });
        LoadAndUnload();
        GC.Collect();
        Assert.False(Heavy.Last.IsAlive);

        // In a method of its own, so that no local variable keeps a reference.
        [System.Runtime.CompilerServices.MethodImpl(System.Runtime.CompilerServices.MethodImplOptions.NoInlining)]
        void LoadAndUnload()
        {
            Load("Battle", b => b.Bind<Heavy>().ToSelfAndInterfaces().Eager(), "Main");
            Scenes.Unload(Scenes.Find("Battle")!);
            game.Frame();
        }
    }
}
