using Quorvel.Simulation;

namespace Quorvel.Tutorials;

/// <summary>Runs the tutorials, one at a time, and keeps which of them the player has behind him.</summary>
public interface ITutorialService
{
    /// <summary>The player wants none: all of them count as finished as soon as his progress is read.</summary>
    bool SkipTutorial { get; set; }

    /// <summary>Takes the player's finished tutorials from wherever his progress was kept.</summary>
    void UpdateTutorialStates(Dictionary<TutorialKeys, bool> finished);

    /// <summary>Begins it if its time has come.</summary>
    /// <returns>Whether it began.</returns>
    bool TryTutorialTrigger(TutorialKeys key);

    /// <summary>Ends the running one without finishing it.</summary>
    void StopTutorial(bool forceCloseAllRelevantPanels);

    void StopAndFinishTutorial(bool setTutorialFinished, bool forceCloseAllRelevantPanels);

    /// <summary>It may begin again.</summary>
    void ResetTutorial(TutorialKeys key);

    /// <summary>Only the flag: nobody is told.</summary>
    void SetTutorialFinished(TutorialKeys key, bool isFinished);
}
