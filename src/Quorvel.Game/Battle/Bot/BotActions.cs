using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Simulation;

namespace Quorvel.Battle;

// Each action sends the command that a player would give by touch, unless it has become pointless since it was proposed. The battle decides whether the command is possible.

/// <summary>Buys whichever unit is next when it is executed.</summary>
public sealed class BuyUnitAction(
    PlayerId playerId, int priority, IBattleSimulationDataProvider battleDataProvider, IMatchService matchService) : BotAction(priority)
{
    public override void Execute(IReadOnlySimulationFrame currentFrame)
    {
        var player = currentFrame.State.GetPlayerEntity(playerId)!;
        if (player.GetMana() < player.GetFinalUnitCost(battleDataProvider) || !battleDataProvider.HasFreeUnitPosition(currentFrame.State, playerId))
            return;

        var deck = battleDataProvider.GetMatchContext().GetPlayer(playerId)!.Deck;
        var card = deck[currentFrame.State.GetNextUnitSpawnIndex(playerId)];
        matchService.SpawnUnit(playerId, card.DefinitionId, currentFrame.Tick, UnitPosition.UndefinedBoardPosition, unitIndex: -1);
    }
}

public sealed class CastSpellAction(
    PlayerId playerId, int priority, IBattleSimulationDataProvider battleDataProvider, IMatchService matchService) : BotAction(priority)
{
    public string SpellId { get; set; } = "";

    public override void Execute(IReadOnlySimulationFrame currentFrame)
    {
        if (SpellActivationHelper.CheckActivationConditions(SpellId, currentFrame.State, playerId, battleDataProvider))
            matchService.CastSpell(playerId, SpellId, currentFrame.Tick);
    }
}

public sealed class ManaUpgradeAction(
    PlayerId playerId, int priority, IBattleSimulationDataProvider battleDataProvider, IMatchService matchService) : BotAction(priority)
{
    public string UnitDefinitionId { get; set; } = "";

    public override void Execute(IReadOnlySimulationFrame currentFrame)
    {
        var player = currentFrame.State.GetPlayerEntity(playerId)!;
        if (currentFrame.State.HasUnitOnBoard(playerId, UnitDefinitionId)
            && player.GetMana() >= battleDataProvider.GetManaPowerUpCost(player.GetManaPowerUpLevel(UnitDefinitionId)))
            matchService.ManaPowerUp(playerId, UnitDefinitionId, currentFrame.Tick);
    }
}

public sealed class MergeUnitAction(
    PlayerId playerId, int priority, IBattleSimulationDataProvider battleDataProvider, IMatchService matchService) : BotAction(priority)
{
    public IReadOnlyUnitEntity UnitA { get; set; } = null!;

    /// <summary>Where the merged unit will stand.</summary>
    public IReadOnlyUnitEntity UnitB { get; set; } = null!;

    public override void Execute(IReadOnlySimulationFrame currentFrame)
    {
        var state = currentFrame.State;
        if (state.DoesEntityExist(UnitA.EntityId)
            && state.DoesEntityExist(UnitB.EntityId)
            && battleDataProvider.AreUnitsMergeable(UnitA, UnitB, logError: false))
            matchService.MergeUnits(playerId, UnitA.EntityId, UnitA.Position, UnitB.EntityId, UnitB.Position, currentFrame.Tick);
    }
}

/// <summary>Makes the bot look for two units to merge when its board is full.</summary>
public sealed class NudgeAction(PlayerId playerId, int priority, IMessageHubService messageHub) : BotAction(priority)
{
    public override void Execute(IReadOnlySimulationFrame currentFrame) =>
        messageHub.Publish(new BattleMessages.BotStrategyNudgeMessage(playerId));
}

public sealed class UseHeroAbilityAction(PlayerId playerId, int priority, IMessageHubService messageHub) : BotAction(priority)
{
    public override void Execute(IReadOnlySimulationFrame currentFrame)
    {
        if (currentFrame.State.GetHeroEntity(playerId) is { } hero && hero.Morale >= hero.MaxMorale)
            messageHub.Publish(new BattleMessages.UseHeroAbilityMessage(currentFrame.Tick, playerId));
    }
}
