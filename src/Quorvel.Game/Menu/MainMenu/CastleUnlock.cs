using Quorvel.Data;
using Quorvel.Ladders;
using Quorvel.Simulation;
using Quorvel.Tutorials;

namespace Quorvel.MainMenu;

/// <summary>The castle is unlocked by its restoration tutorial, once the player has won enough trophies.</summary>
sealed class CastleUnlock(IGameDefinitionDataProvider definitions, IArenaLadderDataProvider arenaLadder, ITutorialDataProvider tutorials)
{
    public int Trophies => (int)definitions.Get<GlobalConstantsDefinition>("tutorial").GetValue("restoreKitchenTrophies");

    public bool IsCastleUnlocked => arenaLadder.GetLadderProgress().MaxProgress >= Trophies
        && (tutorials.IsTutorialFinished(TutorialKeys.RestoreCastleTutorial) || tutorials.IsTutorialRunning(TutorialKeys.RestoreCastleTutorial));
}
