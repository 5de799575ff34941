using Quorvel.GameStates;
using Quorvel.StateCharts;

namespace Quorvel.Battle;

/// <summary>Creates the battle's states with the services of its scene.</summary>
sealed class BattleStateFactory : StateFactory;

/// <summary>Finds an opponent, loads, and stays in the battle until the player leaves it.</summary>
sealed class BattleContextStateChart(BattleStateFactory stateFactory) : ContextStateChart
{
    protected override void OnInitialize() { }

    protected override IStateChartTransitionEditor SetupStateChart(IStateChartEditor editor)
    {
        var findOpponent = StateChartHelper.AddState(stateFactory.Create<BattleFindOpponentState>(), editor);
        var loading = StateChartHelper.AddState(stateFactory.Create<BattleLoadingState>(), editor);
        var battle = StateChartHelper.AddState(stateFactory.Create<BattleDefaultState>(), editor);
        var battleEditor = battle.Nest();
        battleEditor.Initial().Transition().Target(StateChartHelper.AddState(stateFactory.Create<BattleUiDefaultState>(), battleEditor));

        editor.Initial().Transition().Target(findOpponent);
        findOpponent.Transition().Target(loading);
        return loading.Transition().Target(battle);
    }
}
