using Quorvel.Simulation;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

/// <summary>Which tutorials the player has behind him, and which one runs.</summary>
sealed class TutorialModel
{
    Dictionary<TutorialKeys, bool> finished = [];

    public bool IsTutorialRunning { get; set; }

    /// <summary>Stays after the tutorial has ended.</summary>
    public TutorialKeys ActiveTutorial { get; set; }

    /// <summary>What the running tutorial hides of the interface, by key.</summary>
    public Dictionary<string, bool> UiElementVisibility { get; } = [];

    public void Initialize(Dictionary<TutorialKeys, bool> map) => finished = map;
    public bool IsTutorialFinished(TutorialKeys key) => finished.GetValueOrDefault(key);
    public void SetTutorialFinished(TutorialKeys key, bool isFinished) => finished[key] = isFinished;
}
