using Quorvel.Engine;
using Quorvel.Simulation;

namespace Quorvel.Tutorials;

/// <summary>The finished tutorials and the running one. Written only by the tutorial service.</summary>
sealed class TutorialModel
{
    /// <summary>Without this option all tutorials count as finished, so that they do not interrupt tests of other features.</summary>
    readonly bool teachesPlayers = App.Args.Contains("--tutorials");

    Dictionary<TutorialKeys, bool> finished = [];

    public bool IsTutorialRunning { get; set; }

    /// <summary>Kept after the tutorial has ended.</summary>
    public TutorialKeys ActiveTutorial { get; set; }

    /// <summary>The visibility of interface elements during the running tutorial, by key.</summary>
    public Dictionary<string, bool> UiElementVisibility { get; } = [];

    public void Initialize(Dictionary<TutorialKeys, bool> map) => finished = map;
    public bool IsTutorialFinished(TutorialKeys key) => finished.TryGetValue(key, out bool isFinished) ? isFinished : !teachesPlayers;

    /// <summary>Only tutorials that were actually finished, not those that merely count as finished.</summary>
    public IEnumerable<TutorialKeys> Finished => finished.Where(entry => entry.Value).Select(entry => entry.Key).Order();

    public void SetTutorialFinished(TutorialKeys key, bool isFinished) => finished[key] = isFinished;

    /// <summary>How often the player has to complete a tutorial. Always once.</summary>
    public int GetTargetNumberOfIterationsForTutorial(TutorialKeys key) => 1;
}
