namespace Quorvel.Engine.Tests;

public sealed class AppTests : IDisposable
{
    static readonly List<string> seen = [];
    readonly string data = Directory.CreateTempSubdirectory("quorvel-test").FullName;
    HeadlessHost game;

    public AppTests()
    {
        seen.Clear();
        game = Start();
    }

    HeadlessHost Start() => HeadlessHost.Start(new() { DataPath = data });

    public void Dispose()
    {
        game.Dispose();
        Directory.Delete(data, true);
    }

    sealed class Listener : Component
    {
        protected internal override void OnAppFocus(bool focused) => seen.Add($"focus {focused}");
        protected internal override void OnAppPause(bool paused) => seen.Add($"pause {paused}");
        protected internal override void OnAppQuit() => seen.Add("quit");
        protected internal override void OnUpdate(float dt) => seen.Add("update");
        protected internal override void OnDestroyed() => seen.Add("destroyed");
    }

    sealed class Service : IDisposable
    {
        public void Dispose() => seen.Add("disposed");
    }

    sealed class LastWriter : Component
    {
        protected internal override void OnDestroyed() => Prefs.Set("last", 1);
    }

    [Fact]
    public void A_minimised_game_pauses_but_completes_its_tasks()
    {
        new SceneObject("listener").Add<Listener>();
        game.Happen(InputKind.FocusLost);
        game.Happen(InputKind.Minimized);
        MainThread.Delay(1).ContinueWith(_ => seen.Add("work"), TaskScheduler.FromCurrentSynchronizationContext());
        game.Frame(0.6f);
        game.Frame(0.6f);
        game.Frame(0.6f);
        Assert.Equal(["focus False", "pause True", "work"], seen);
        Assert.True(Time.Now < 0.7);
        seen.Clear();
        game.Happen(InputKind.Restored);
        game.Happen(InputKind.FocusGained);
        game.Frame();
        Assert.Equal(["pause False", "focus True", "update"], seen);
    }

    [Fact]
    public void Quitting_waits_for_a_save_but_not_for_ever()
    {
        Scenes.Source = new CodeScenes
        {
            ["Main"] = () => [CodeScenes.Context("Main", [], b => b.Bind<Service>().ToInterfaces().Eager()), CodeScenes.Object<Listener>("listener")]
        };
        Scenes.Load("Main", SceneLoadMode.Single);
        game.Frame();

        async Task Save()
        {
            await MainThread.Delay(1);
            seen.Add("saved");
        }

        App.QuitRequested += q => q.Defer(Save());
        App.QuitRequested += _ => throw new InvalidDataException("my fault");
        App.Quitting += () => seen.Add("quitting");
        game.Happen(InputKind.CloseRequested);
        seen.Clear();
        game.RunUntil(() => !App.IsRunning, maxSeconds: 2);
        game.Dispose();
        Assert.Equal(["saved", "quit", "quitting", "disposed", "destroyed"], seen.Where(s => s != "update"));
        Assert.Single(game.Errors);

        game = Start();
        App.QuitRequested += q => q.Defer(new TaskCompletionSource().Task);
        App.Quit();
        game.Step(4);
        Assert.True(App.IsRunning);
        game.RunUntil(() => !App.IsRunning, maxSeconds: 2);
    }

    [Fact]
    public void Preferences_survive_a_restart_and_an_interrupted_save_and_a_damaged_file_is_kept()
    {
        string file = Path.Combine(data, "prefs.json");
        var before = System.Globalization.CultureInfo.CurrentCulture;
        App.Culture = new("de-DE");
        Prefs.Set("whole", int.MinValue);
        Prefs.Set("part", 0.1f);
        Prefs.Set("one", 1f);
        Prefs.Set("text", "2020-01-01T00:00:00Z \"ä\"");
        new SceneObject("writer").Add<LastWriter>();
        game.Dispose();
        App.Culture = before;
        // A process killed while saving leaves an incomplete file next to the good one.
        File.WriteAllText(file + ".new", "{ \"whole\": ");

        game = Start();
        Assert.Equal((int.MinValue, 0.1f, 1f, "2020-01-01T00:00:00Z \"ä\""), (Prefs.GetInt("whole"), Prefs.GetFloat("part"), Prefs.GetFloat("one"), Prefs.GetText("text")));
        Assert.Equal(1, Prefs.GetInt("last"));
        Assert.Equal((7, "x"), (Prefs.GetInt("part", 7), Prefs.GetText("none", "x")));
        Prefs.Delete("whole");
        Prefs.Save();
        game.Dispose();

        File.WriteAllText(file, File.ReadAllText(file)[..^5]);
        game = Start();
        Assert.False(Prefs.Has("one"));
        Prefs.Set("one", 2);
        Prefs.Save();
        Assert.Contains("\"part\": 0.1", File.ReadAllText(Assert.Single(Directory.GetFiles(data, "*damaged*"))));
        Assert.Silent(game.Errors);
    }

    [Fact]
    public void Preferences_in_a_locked_file_are_not_overwritten()
    {
        string file = Path.Combine(data, "prefs.json");
        Prefs.Set("text", "old");
        game.Dispose();
        // With these names taken, the file can't be renamed either. On Windows, this is true of every locked file.
        for (int i = 0; i < 60; i++) Directory.CreateDirectory($"{file}.damaged-{DateTime.UtcNow.AddSeconds(i):yyyyMMdd-HHmmss}");
        using (new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.None)) game = Start();
        Prefs.Set("one", 1);
        game.Dispose();

        game = Start();
        Assert.Equal("old", Prefs.GetText("text"));
    }

    [Fact]
    public void OpenUrl_only_accepts_web_and_mail_addresses()
    {
        foreach (string url in new[] { "https://quorvel.example/a b", "mailto:help@quorvel.example", "file:///etc/passwd", "/bin/sh", "ssh://x", "" }) App.OpenUrl(url);
        Assert.Equal(["https://quorvel.example/a%20b", "mailto:help@quorvel.example"], game.OpenedUrls);
    }

    enum Mood { Calm, Wild = 5 }

    sealed class Record
    {
        public long Big = long.MaxValue - 1;
        public string? Nothing = null;
        public Mood Mood = Mood.Wild;
        public List<Part> Parts = [new() { Size = 0.1f }];
        public int Kept = 3;
        public string Property => "never written";
    }

    sealed class Part { public float Size; }

    [Fact]
    public void FieldJson_keeps_the_order_of_fields_and_every_digit()
    {
        string text = FieldJson.Write(new Record());
        Assert.Equal("""{"Big":9223372036854775806,"Nothing":"","Mood":5,"Parts":[{"Size":0.1}],"Kept":3}""", text);
        var read = FieldJson.Read<Record>(text.Replace("\"Kept\":3", "\"Unknown\":{\"$type\":\"System.Object\"}"))!;
        Assert.Equal((long.MaxValue - 1, Mood.Wild, 1, 3), (read.Big, read.Mood, read.Parts.Count, read.Kept));
    }
}
