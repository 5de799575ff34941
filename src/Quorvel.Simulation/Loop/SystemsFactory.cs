namespace Quorvel.Simulation;

/// <summary>Creates the systems of a battle in execution order. A system sees the changes that earlier ones made in the same tick.</summary>
public static class SystemsFactory
{
    public static IReadOnlyList<ISystem> Create(
        IBattleSimulationDataProvider battleDataProvider,
        IRandomProvider randomProvider,
        IBalancingDataProvider balancingDataProvider,
        IPositionProvider positionProvider,
        IBattleService battleService,
        BattleObjectiveProgressHandler objectiveHandler,
        ISimulationTutorialDataProvider simulationTutorialDataProvider)
    {
        var providers = new BattleProviders(battleDataProvider, randomProvider, balancingDataProvider, positionProvider);
        var powerUpUpdateSubSystem = new PlayerPowerUpUpdateSubSystem(providers, simulationTutorialDataProvider);

        List<ISystem> systems = [new InitialSetupSystem(providers), new EntitySystem(providers)];
        if (battleDataProvider.UsesExperience())
        {
            systems.Add(new ExperienceSystem(providers));
            systems.Add(new PowerUpExperienceSystem(providers, powerUpUpdateSubSystem));
        }

        systems.AddRange(
        [
            new WaveSystem(providers, powerUpUpdateSubSystem),
            new PowerUpSelectionActionSystem(providers, powerUpUpdateSubSystem),
            new CleanupProjectilesSystem(providers),
            new ManaPowerUpActionSystem(providers),
            new SpawnUnitActionSystem(providers),
            new BuySlotBuffActionSystem(providers),
            new InstantMergeUnitActionSystem(providers),
            new MergeUnitsActionSystem(providers),
            new SellUnitActionSystem(providers),
            new UseHeroAbilityActionSystem(providers),
            new BattleObjectiveSystem(providers, objectiveHandler),
            new EndSimulationSystem(providers, battleService),
            new UseSpellActionSystem(providers),
            new CheatSystem(providers),
        ]);
        return systems;
    }
}
