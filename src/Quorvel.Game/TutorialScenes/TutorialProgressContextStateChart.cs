using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.StateCharts;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

sealed class TutorialProgressContextInstaller : InstallerComponent
{
    public override void InstallBindings(Binder b)
    {
        b.Bind<StateFactory>();
        b.Bind<TutorialProgressContextStateChart>().ToSelfAndInterfaces();
    }
}

sealed class TutorialProgressContextStateChart(StateFactory stateFactory) : ContextStateChart
{
    protected override void OnInitialize() { }

    protected override IStateChartTransitionEditor SetupStateChart(IStateChartEditor editor) =>
        editor.Initial().Transition().Target(StateChartHelper.AddState(stateFactory.Create<TutorialProgressDefaultState>(), editor));
}

sealed class TutorialProgressDefaultState : ALoadedContextState;
