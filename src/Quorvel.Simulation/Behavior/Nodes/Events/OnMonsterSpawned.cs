namespace Quorvel.Simulation;

public sealed class OnMonsterSpawnedDefinition : Definition
{
    public PlayerType PlayerType { get; init; }

    internal override Node CreateNode() => new OnMonsterSpawnedNode(PlayerType);
}

/// <summary>Outputs the monsters that spawned since the node last ran, except those that are already gone.</summary>
sealed class OnMonsterSpawnedNode(PlayerType playerType)
    : PlayerEventNode<Action<MonsterEntity>, List<EntityId>>(playerType, PortId.Entities), IValueProvider<List<IEntity>>
{
    public List<IEntity> GetValue(BehaviorTickData context) => context.GetEntities(GetState(context).Value);

    // A new list each time, because copies of the state share it.
    protected override Action<MonsterEntity> CreateHandler(BehaviorTickData context, State state) =>
        monster => state.Trigger([.. state.Value ?? [], monster.EntityId]);

    protected override void Subscribe(PlayerEntity player, Action<MonsterEntity> handler) => player.OnMonsterSpawned += handler;

    protected override void Cleanup(State state) => state.Value = null;
}
