using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.StateCharts;

namespace Quorvel.Battle;

sealed class BattleContextInstaller : InstallerComponent
{
    public override void Install(Binder b)
    {
        b.Bind<BattleStateFactory>();
        b.Bind<BattleContextStateChart>().ToSelfAndInterfaces();
    }
}

sealed class BattleStateFactory : StateFactory;

sealed class BattleContextStateChart(BattleStateFactory stateFactory) : ContextStateChart
{
    protected override void OnInitialize() { }

    protected override IStateChartTransitionEditor SetupStateChart(IStateChartEditor editor) =>
        editor.Initial().Transition().Target(StateChartHelper.AddState(stateFactory.Create<BattleDefaultState>(), editor));
}

sealed class BattleDefaultState : ALoadedContextState
{
    protected override void OnEntry()
    {
        base.OnEntry();
        messageHubService.Publish(new GameStateMessages.BattleStateEnteredMessage());
    }
}
