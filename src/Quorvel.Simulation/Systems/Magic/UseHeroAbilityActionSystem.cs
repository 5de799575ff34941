using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>Lets a hero with full morale use its ability, which is a path effect with a behaviour graph.</summary>
sealed class UseHeroAbilityActionSystem(BattleProviders providers) : ActionSystem<UseHeroAbilityAction>(providers)
{
    protected override void ExecuteAction(SimulationFrame frame, UseHeroAbilityAction action)
    {
        var state = frame.State;
        var morale = state.GetHeroEntity(action.PlayerId)!.GetComponent<MoraleComponent>()!;
        if (morale.Value < morale.MaxValue)
        {
            Refuse("Player tried to use a hero ability when it wasn't ready.");
            return;
        }

        morale.Value = Fix64.Zero;
        var abilityId = "ability_" + battleDataProvider.GetMatchContext().GetPlayer(action.PlayerId)!.Hero.DefinitionId;
        state.GetPlayerEntity(action.PlayerId)!.RaiseHeroAbilityUsed(abilityId);
        state.AddEntity(EntityFactory.CreatePathEffectEntity(
            battleDataProvider, state.CreateEntityId(action.PlayerId), action.Tick, abilityId, pathId: 0));
    }
}
