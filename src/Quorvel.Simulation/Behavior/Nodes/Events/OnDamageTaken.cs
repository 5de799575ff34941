using Quorvel.Core;

namespace Quorvel.Simulation;

public sealed class OnDamageTakenDefinition : Definition
{
    internal override Node CreateNode() => new OnDamageTakenNode();
}

/// <summary>Outputs the fraction of the full health lost by the latest damage.</summary>
sealed class OnDamageTakenNode() : EventNode<Action<Fix64>, Fix64>(PortId.DamageTakenPercentage), IValueProvider<Fix64>
{
    public Fix64 GetValue(BehaviorTickData context) => GetState(context).Value;

    protected override Action<Fix64> CreateHandler(BehaviorTickData context, State state) => state.Trigger;

    protected override void Subscribe(BehaviorTickData context, Action<Fix64> handler) =>
        context.OwnEntity.GetExistingComponent<HealthComponent>().DamageTaken += handler;
}
