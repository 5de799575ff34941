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
    public void Merging_is_explained_with_a_unit_placed_before_the_first_hint_and_does_not_finish_the_tutorial()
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

        var own = game.Frame.State.Units.Where(unit => unit.OwnerId == game.Own).ToList();
        game.Get<IMatchService>().MergeUnits(game.Own, own[0].EntityId, own[0].Position, own[1].EntityId, own[1].Position, game.Frame.Tick);
        game.Host.RunUntil(() => Components.First<TutorialPanelPresenter>() is null, maxSeconds: 5);
        game.Host.Step(0.2f);
        // A player who leaves now has yet to learn about levels and the bell.
        Assert.False(game.Get<ITutorialDataProvider>().IsTutorialFinished(TutorialKeys.FirstPvPBattle));

        void PlaceUnit()
        {
            var next = game.Get<IBattleSimulationDataProvider>().GetMatchContext().GetPlayer(game.Own)!.Deck[game.Frame.State.GetNextUnitSpawnIndex(game.Own)];
            game.Get<IMatchService>().SpawnUnit(game.Own, next.DefinitionId, game.Frame.Tick, UnitPosition.UndefinedBoardPosition, -1);
        }
    }
}
