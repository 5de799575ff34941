using Quorvel.Simulation;

namespace Quorvel.Tutorials;

public interface ITutorialService
{
    /// <summary>The player wants none: all of them count as finished.</summary>
    bool SkipTutorial { get; set; }

    /// <summary>Begins it if its time has come.</summary>
    /// <returns>Whether it began.</returns>
    bool TryTutorialTrigger(TutorialKeys key);

    /// <summary>Ends the running one without finishing it.</summary>
    void StopTutorial(bool forceCloseAllRelevantPanels);
}
