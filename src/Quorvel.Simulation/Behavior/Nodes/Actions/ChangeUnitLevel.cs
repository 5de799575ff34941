using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>Raises or lowers the mana power-up level of units and of their kind by one.</summary>
public sealed class ChangeUnitLevelDefinition : Definition
{
    internal override Node CreateNode() => new ChangeUnitLevelNode();
}

/// <summary>Also outputs the mana that the change is worth.</summary>
sealed class ChangeUnitLevelNode() : UnitChangeNode(PortId.ManaChangeAmount), IValueProvider<Fix64>
{
    readonly Input<bool> increaseLevel = new(PortId.IncreaseLevel);

    public override Input[] Inputs => [.. base.Inputs, increaseLevel];

    Fix64 IValueProvider<Fix64>.GetValue(BehaviorTickData context) => GetResults(context).ManaChangeAmount;

    protected override EntityId Change(BehaviorTickData context, UnitEntity unit)
    {
        var data = context.BattleDataProvider;
        var isIncrease = increaseLevel.Read(context, false);
        var level = Math.Clamp(unit.ManaPowerUp + (isIncrease ? 1 : -1), 1, data.GetMaxManaPowerUpLevel());
        var player = context.GetPlayer(PlayerType.Own)!;
        var present = player.GetManaPowerUpLevel(unit.DefinitionId);
        if (present == level)
            return EntityId.Invalid;

        // Units of the opponent are not changed, but their mana value counts.
        if (isIncrease)
            GetResults(context).ManaChangeAmount += data.GetManaPowerUpCost(present);
        else if (present >= 2)
            GetResults(context).ManaChangeAmount += data.GetManaPowerUpCost(present) - data.GetManaPowerUpCost(present - 1);
        if (unit.OwnerId != context.OwnPlayerId)
            return EntityId.Invalid;

        player.SetManaPowerUpLevel(unit.DefinitionId, level);
        ManaPowerUpActionSystem.UpdateUnit(context.State, unit, level);
        return unit.EntityId;
    }
}
