using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.StateCharts;

namespace Quorvel.MainMenu;

sealed class MainMenuContextInstaller : InstallerComponent
{
    public override void Install(Binder b)
    {
        b.Bind<MainMenuStateFactory>();
        b.Bind<LadderClaims>();
        b.Bind<MainMenuContextStateChart>().ToSelfAndInterfaces();
    }
}

sealed class MainMenuStateFactory : StateFactory;

sealed class MainMenuContextStateChart(MainMenuStateFactory stateFactory) : ContextStateChart
{
    protected override void OnInitialize() { }

    protected override IStateChartTransitionEditor SetupStateChart(IStateChartEditor editor) =>
        editor.Initial().Transition().Target(StateChartHelper.AddState(stateFactory.Create<MainMenuDefaultState>(), editor));
}

sealed class MainMenuDefaultState : ALoadedContextState
{
    protected override void OnEntry()
    {
        base.OnEntry();
        messageHubService.Publish(new GameStateMessages.MainMenuStateEnteredMessage());
    }

    protected override void OnExit() => messageHubService.Publish(new GameStateMessages.MainMenuStateExitingMessage());
}
