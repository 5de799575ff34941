using System.Collections;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Engine.Tests;
using Quorvel.Start;
using Quorvel.Simulation;
using Quorvel.Tutorials;

namespace Quorvel.Tests.TutorialScenes;

/// <summary>The whole game, past its start, with tutorials written by a test.</summary>
sealed class SmallTutorials : IDisposable
{
    readonly AssetFolder folder = new();

    /// <param name="steps">The steps of each tutorial, written as in its scene. Further objects of the scene may follow after "|".</param>
    public SmallTutorials(params (TutorialKeys Key, string Steps)[] steps)
    {
        foreach (string entry in Directory.GetFileSystemEntries(GameFiles.Assets))
            if (Path.GetFileName(entry) is var name && name != "tutorials")
                File.CreateSymbolicLink(Path.Combine(folder.Options.Assets, name), entry);
        foreach (var (key, text) in steps)
        {
            string[] parts = text.Split('|');
            folder.Write($"tutorials/{key}.xml", $"""
                <Scene><Object name="Tutorial"><SceneContext name="Tutorial" parent="Main"/>{parts[0]}</Object>{parts.ElementAtOrDefault(1)}</Scene>
                """);
        }
        NoteStep.Notes.Clear();
        Game = HeadlessHost.Start(folder.Options with { Assemblies = [typeof(GameMarker).Assembly, typeof(NoteStep).Assembly] });
        Game.RunUntil(() => Scenes.IsLoaded("MainScene") && Resolve<OfflineModeService>().HasLoadingFinished(), maxSeconds: 30);
        foreach (var (key, _) in steps)
            Service.ResetTutorial(key);
        var hub = Resolve<IMessageHubService>();
        hub.Subscribe<TutorialMessages.TutorialStarted>(message => NoteStep.Notes.Add($"{message.TutorialKey} started"), this);
        hub.Subscribe<TutorialMessages.TutorialFinished>(message => NoteStep.Notes.Add($"{message.TutorialKey} finished"), this);
    }

    public HeadlessHost Game { get; }
    public ITutorialService Service => Resolve<ITutorialService>();
    public ITutorialDataProvider Tutorials => Resolve<ITutorialDataProvider>();

    /// <summary>What has happened since the last call.</summary>
    public string Happened
    {
        get
        {
            string notes = string.Join(", ", NoteStep.Notes);
            NoteStep.Notes.Clear();
            return notes;
        }
    }

    public static T Resolve<T>() where T : class => Scenes.Find("MainScene")!.Container!.Resolve<T>();

    public bool Trigger(TutorialKeys key)
    {
        bool began = false;
        Game.Do(() => began = Service.TryTutorialTrigger(key));
        return began;
    }

    public void RunToEnd() => Game.RunUntil(() => !Tutorials.IsTutorialRunning(), maxSeconds: 20);

    public void Dispose()
    {
        Game.Dispose();
        folder.Dispose();
    }
}

/// <summary>Records that it has run.</summary>
sealed class NoteStep : TutorialStep
{
    [Authored] readonly string text = "";
    [Authored] readonly bool fails;

    public static List<string> Notes { get; } = [];

    public override IEnumerator Run()
    {
        if (fails)
            throw new InvalidOperationException("This step fails.");
        Notes.Add(text);
        yield return null;
    }
}
