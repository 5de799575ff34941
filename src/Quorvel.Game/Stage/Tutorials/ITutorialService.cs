using System.Collections;
using Quorvel.Simulation;

namespace Quorvel.Tutorials;

/// <summary>
/// Runs the tutorials, one at a time, and keeps which of them the player has behind him. This folder holds what every screen may know: whether
/// one runs, and how to name an object that it can point at. The lessons themselves and their steps stand in <c>TutorialScenes</c>, their
/// words and order in <c>assets/tutorials</c>.
/// </summary>
public interface ITutorialService
{
    /// <summary>For whoever watches: the tutorial, and the name and number of its step.</summary>
    string CurrentTutorialName { get; }
    string CurrentStepName { get; }
    int CurrentStepId { get; }

    TutorialStep? CurrentTutorialStep { get; }
    int CurrentTutorialStepIndex { get; }

    /// <summary>The player wants none: all of them count as finished as soon as his progress is read.</summary>
    bool SkipTutorial { get; set; }

    /// <summary>Takes the player's finished tutorials from wherever his progress was kept.</summary>
    void UpdateTutorialStates(Dictionary<TutorialKeys, bool> finished);

    /// <summary>Begins it if its time has come.</summary>
    /// <returns>Whether it began.</returns>
    bool TryTutorialTrigger(TutorialKeys key);

    /// <summary>Begins it unless another one runs.</summary>
    void LoadAndStartTutorial(TutorialKeys key);

    /// <summary>Begins the first whose time has come.</summary>
    /// <returns>Whether there was one.</returns>
    bool TryStartOrResumeTutorial();

    /// <summary>The first whose time has come; for whoever can wait.</summary>
    IEnumerator TryStartOrResumeTutorialAsync();

    /// <summary>Runs the steps of the scene that is there already.</summary>
    void StartTutorial(TutorialKeys key);

    /// <summary>Takes the loaded scene of that path for the tutorial's.</summary>
    void UpdateActiveTutorialScene(string path);

    /// <summary>The scene belongs to somebody else: the end of the tutorial leaves it alone.</summary>
    void ResetActiveTutorialScene();

    /// <summary>The given step runs next.</summary>
    void JumpToStep(TutorialStep step);

    /// <summary>Goes on behind the point at which a new run would begin now.</summary>
    void UpdateStepToContinueFrom();

    /// <summary>Ends the running one without finishing it.</summary>
    void StopTutorial(bool forceCloseAllRelevantPanels);

    void StopAndFinishTutorial(bool setTutorialFinished, bool forceCloseAllRelevantPanels);

    /// <summary>It may begin again.</summary>
    void ResetTutorial(TutorialKeys key);

    /// <summary>Only the flag: nobody is told.</summary>
    void SetTutorialFinished(TutorialKeys key, bool isFinished);

    /// <summary>From here on the lesson counts, whatever happens next.</summary>
    void SetActiveTutorialFinished();

    void SaveUiElementVisibility(string key, bool visible);
}
