using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Simulation;
using Quorvel.Tests.Battle;
using Quorvel.Tutorials;
using Quorvel.TutorialScenes;

namespace Quorvel.Tests.TutorialScenes;

public sealed class FirstDuelTutorialTests
{
    [Fact]
    public void Merging_is_explained_with_a_unit_placed_before_the_first_hint()
    {
        using var game = new BattleGame();
        game.BeginBattle();
        game.GoToMainMenu();
        game.Get<ITutorialService>().ResetTutorial(TutorialKeys.FirstPvPBattle);
        game.EnterBattle(game.Load("PvPMatchConfig"));
        game.RunUntilPlayPhase();

        PlaceUnit();
        game.Host.RunUntil(() => Components.First<TutorialPanelPresenter>() is not null, maxSeconds: 5);
        PlaceUnit();
        game.Host.RunUntil(() => Components.First<TutorialPanelPresenter>() is { Shown.IsDrag: true }, maxSeconds: 5);

        void PlaceUnit()
        {
            var next = game.Get<IBattleSimulationDataProvider>().GetMatchContext().GetPlayer(game.Own)!.Deck[game.Frame.State.GetNextUnitSpawnIndex(game.Own)];
            game.Get<IMatchService>().SpawnUnit(game.Own, next.DefinitionId, game.Frame.Tick, UnitPosition.UndefinedBoardPosition, -1);
        }
    }
}
