using Quorvel.Engine;
using Quorvel.Simulation;
using Quorvel.Tutorials;

namespace Quorvel.Debug;

/// <summary>Controls a single tutorial, selected by its key.</summary>
[DebugCategory("Debug - Tutorial")]
public sealed class DebugTutorialOptions : DebugCustomOptions<DebugTutorialOptions>
{
    [DebugEntry("Tutorial Id", 0)]
    public TutorialKeys TutorialKey { get; set; } = TutorialKeys.IntroCutscene;

    [DebugEntry("Start", 1)]
    public void StartTutorial()
    {
        Get<ITutorialService>().SetTutorialFinished(TutorialKey, false);
        Get<ITutorialService>().LoadAndStartTutorial(TutorialKey);
    }

    [DebugEntry("Stop", 2)]
    public void StopTutorial() => Get<ITutorialService>().StopTutorial(forceCloseAllRelevantPanels: true);

    [DebugEntry("Stop and finish", 3)]
    public void StopAndFinishTutorial() => Get<ITutorialService>().StopAndFinishTutorial(setTutorialFinished: true, forceCloseAllRelevantPanels: true);

    [DebugEntry("Reset", 4)]
    public void ResetTutorial() => Get<ITutorialService>().ResetTutorial(TutorialKey);

    [DebugEntry("Finish all", 5)]
    public void FinishAllTutorials()
    {
        if (Get<ITutorialDataProvider>().IsTutorialRunning())
            StopAndFinishTutorial();
        foreach (var key in Enum.GetValues<TutorialKeys>())
            if (!Get<ITutorialDataProvider>().IsTutorialFinished(key))
                Get<ITutorialService>().SetTutorialFinished(key, true);
    }

    [DebugEntry("Toggle tutorial debug ui", 5)]
    public void ToggleTutorialDebugUi()
    {
        if (Components.First<TutorialDebugUi>() is { } overlay)
            overlay.Enabled = !overlay.Enabled;
    }
}
