namespace Quorvel.Simulation;

/// <summary>Sells the buff of a slot, once. The buff also works if it was not bought, so the game must make sure that players buy it first.</summary>
sealed class BuySlotBuffActionSystem(BattleProviders providers) : ActionSystem<BuySlotBuffAction>(providers)
{
    protected override void ExecuteAction(SimulationFrame frame, BuySlotBuffAction action)
    {
        var slot = action.UnitPosition;
        if (positionProvider.GetUnitSlotModifier(slot, action.PlayerId) is not { } buff)
        {
            Refuse($"No slot buff available at position {slot}");
            return;
        }

        var player = frame.State.GetPlayerEntity(action.PlayerId)!;
        if (player.HasPurchasedSlotBuff(slot))
        {
            Refuse($"Slot buff at position {slot} has already been purchased.");
            return;
        }

        var mana = player.GetComponent<ManaComponent>()!;
        if (mana.Value < buff.ManaCost)
        {
            Refuse($"not enough Mana to buy slot buff at {slot} (Required: {buff.ManaCost}, Available: {mana.Value}).");
            return;
        }

        player.PurchasedSlotBuffs.Add(slot);
        mana.Pay(frame, buff.ManaCost);
    }
}
