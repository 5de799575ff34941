using Quorvel.Engine;
using Quorvel.Simulation;

namespace Quorvel.Tutorials;

/// <summary>Which tutorials the player has behind him, and which one runs. Only who runs them writes it.</summary>
sealed class TutorialModel
{
    /// <summary>Without this option every player counts as taught: tests of other things would be held up by lessons.</summary>
    readonly bool teachesPlayers = App.Args.Contains("--tutorials");

    Dictionary<TutorialKeys, bool> finished = [];

    public bool IsTutorialRunning { get; set; }

    /// <summary>Stays after the tutorial has ended.</summary>
    public TutorialKeys ActiveTutorial { get; set; }

    /// <summary>What the running tutorial hides of the interface, by key.</summary>
    public Dictionary<string, bool> UiElementVisibility { get; } = [];

    public void Initialize(Dictionary<TutorialKeys, bool> map) => finished = map;
    public bool IsTutorialFinished(TutorialKeys key) => finished.TryGetValue(key, out bool isFinished) ? isFinished : !teachesPlayers;

    /// <summary>Only what was really finished, not what a player without lessons merely counts as knowing.</summary>
    public IEnumerable<TutorialKeys> Finished => finished.Where(entry => entry.Value).Select(entry => entry.Key).Order();

    public void SetTutorialFinished(TutorialKeys key, bool isFinished) => finished[key] = isFinished;

    /// <summary>How often a player goes through it until he has it behind him. Nobody is taught anything twice.</summary>
    public int GetTargetNumberOfIterationsForTutorial(TutorialKeys key) => 1;
}
