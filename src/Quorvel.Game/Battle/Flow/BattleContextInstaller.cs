using Quorvel.Assets;
using Quorvel.Engine;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>Binds the services that live as long as the battle's scene.</summary>
sealed class BattleContextInstaller : InstallerComponent
{
    [Authored] SimulationController simulationController = null!;
    [Authored] PositionProvider positionProvider = null!;
    [Authored] BattleCamera battleCamera = null!;

    public override void InstallBindings(Binder b)
    {
        b.Bind<AssetLoaderContext>().Eager();
        b.Bind<BattleStateFactory>();
        b.Bind<BattleModel>().OnlyFor<BattleDataProvider, BattleService>();
        b.Bind<BattleSimulationModel>().OnlyFor<BattleSimulationDataProvider, BattleLoadingState>();
        b.Bind<BattleDataProvider>().ToInterfaces().OnlyFor<BattleSimulationDataProvider>();
        b.Bind<RandomProvider>().ToInterfaces();
        b.Bind<BehaviorFactory>().OnlyFor<BattleSimulationDataProvider>();
        b.Bind<BattleSimulationDataProvider>().ToInterfaces();
        b.Bind<BattleService>().ToInterfaces().Eager();
        b.Bind<BalancingDataProvider>().ToInterfaces();
        b.Bind<BattleContextStateChart>().ToSelfAndInterfaces();
        b.Bind<PositionProvider>().FromInstance(positionProvider).ToInterfaces();
        b.Bind<SimulationController>().FromInstance(simulationController);
        b.Bind<BattleRewardsDataProvider>().ToInterfaces();
        b.Bind<BattlePersistenceService>().ToInterfaces();
        b.Bind<BotActionFactory>();
        b.Bind<BotStrategyFactory>();
        b.Bind<ResourceGuard>();
        b.Bind<BattleCamera>().FromInstance(battleCamera);
        b.Bind<BattleListener>().ToSelfAndInterfaces();
        b.Bind<BattleTutorialHandler>().ToSelfAndInterfaces();
    }
}
