namespace Quorvel.Simulation;

/// <summary>Puts the players and their heroes into the battle before it begins.</summary>
sealed class InitialSetupSystem(BattleProviders providers) : System(providers)
{
    public override void Initialize(SimulationFrame frame)
    {
        var state = frame.State;
        var context = battleDataProvider.GetMatchContext();
        foreach (var player in context.Players)
        {
            state.BattleStats.AddPlayerStat(balancingDataProvider, player);
            state.AddEntity(EntityFactory.CreatePlayerEntity(
                battleDataProvider, state.CreateEntityId(player.Id), frame.Tick, player.Deck, player.InitialSpellData));
            state.AddEntity(EntityFactory.CreateHeroEntity(state.CreateEntityId(player.Id), frame.Tick, player.Hero));
            state.IsObjectiveActive = context.ActivateObjectives;
        }
    }
}
