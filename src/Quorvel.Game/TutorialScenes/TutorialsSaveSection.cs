using Quorvel.Offline;
using Quorvel.Tutorials;
using Quorvel.Simulation;

namespace Quorvel.TutorialScenes;

sealed class TutorialsSaveSection(ITutorialDataProvider tutorials, ITutorialService tutorialService) : IOfflineSaveSection
{
    public RestoreOrder Order => RestoreOrder.Tutorials;

    public void Gather(OfflineSavegame savegame) => savegame.tutorials = [.. tutorials.GetFinishedTutorials()];

    public void Restore(OfflineSavegame savegame, SaveRestoration restoration)
    {
        if (savegame.tutorials is { } saved)
            tutorialService.UpdateTutorialStates(saved.Distinct().ToDictionary(key => key, _ => true));
    }
}
