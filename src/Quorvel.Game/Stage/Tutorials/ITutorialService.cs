using System.Collections;
using Quorvel.Simulation;

namespace Quorvel.Tutorials;

/// <summary>
/// Runs the tutorials, one at a time, and records which of them the player has finished. This folder holds what every view may use: whether a
/// tutorial is running, and how to register objects that it can point at. The steps of the tutorials are implemented in <c>TutorialScenes</c>;
/// their order and texts are in <c>assets/tutorials</c>.
/// </summary>
public interface ITutorialService
{
    /// <summary>For diagnostics, like the name and id of the step.</summary>
    string CurrentTutorialName { get; }
    string CurrentStepName { get; }
    int CurrentStepId { get; }

    TutorialStep? CurrentTutorialStep { get; }
    int CurrentTutorialStepIndex { get; }

    /// <summary>Marks all tutorials as finished when the player's progress is loaded.</summary>
    bool SkipTutorial { get; set; }

    /// <summary>Sets which tutorials are finished, as loaded from the player's progress.</summary>
    void UpdateTutorialStates(Dictionary<TutorialKeys, bool> finished);

    /// <summary>Starts the tutorial if its conditions are met.</summary>
    /// <returns>Whether it was started.</returns>
    bool TryTutorialTrigger(TutorialKeys key);

    /// <summary>Starts the tutorial unless another one is running.</summary>
    void LoadAndStartTutorial(TutorialKeys key);

    /// <summary>Starts the first tutorial whose conditions are met.</summary>
    /// <returns>Whether there was one.</returns>
    bool TryStartOrResumeTutorial();

    /// <summary>Like <see cref="TryStartOrResumeTutorial"/>, but completes only when the tutorial's steps have started.</summary>
    IEnumerator TryStartOrResumeTutorialAsync();

    /// <summary>Runs the steps of the tutorial scene that is already loaded.</summary>
    void StartTutorial(TutorialKeys key);

    /// <summary>Makes the loaded scene at this path the tutorial's scene.</summary>
    void UpdateActiveTutorialScene(string path);

    /// <summary>Releases the scene to another owner, so that the end of the tutorial does not unload it.</summary>
    void ResetActiveTutorialScene();

    /// <summary>The given step runs next.</summary>
    void JumpToStep(TutorialStep step);

    /// <summary>Continues after the step at which the tutorial would resume if it were started now.</summary>
    void UpdateStepToContinueFrom();

    /// <summary>Stops the running tutorial without marking it as finished.</summary>
    void StopTutorial(bool forceCloseAllRelevantPanels);

    void StopAndFinishTutorial(bool setTutorialFinished, bool forceCloseAllRelevantPanels);

    /// <summary>Marks the tutorial as not finished, so that it can start again.</summary>
    void ResetTutorial(TutorialKeys key);

    /// <summary>Only sets the flag; publishes no message.</summary>
    void SetTutorialFinished(TutorialKeys key, bool isFinished);

    /// <summary>Marks the running tutorial as finished, even if it is stopped later.</summary>
    void SetActiveTutorialFinished();

    void SaveUiElementVisibility(string key, bool visible);
}
