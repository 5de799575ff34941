using Quorvel.Core;

namespace Quorvel.Simulation;

// What the core needs of behaviour graphs, so that both grow side by side: the real types take their place, and this file goes.

public interface IVariableProvider
{
    Variable<T>? GetVariable<T>(string name);
    void DeleteVariable(string name);
}

public sealed class Variable<T>
{
    public T? Value { get; set; }
}

public sealed class VariableTable : IVariableProvider, ICopyable<VariableTable>
{
    public Variable<T>? GetVariable<T>(string name) => throw new NotImplementedException();
    public void DeleteVariable(string name) => throw new NotImplementedException();
    public VariableTable Copy() => this;
}

public enum NeighborDirections
{
    Orthogonal = 0,
    Diagonal = 1,
    All = 2,
}

public sealed class BehaviorModel;

public sealed class BehaviorFactory
{
    public List<Behavior> CreateBehaviors(IReadOnlyList<BehaviorModel> models) => throw new NotImplementedException();
}

public sealed class Behavior
{
    public bool IsPassive { get; set; }
    public EntityData? EntityData { get; set; }

    public void Tick(
        IEntity ownEntity,
        SimulationFrame frame,
        IBattleSimulationDataProvider battleDataProvider,
        IRandomProvider randomProvider,
        IBalancingDataProvider balancingDataProvider,
        IPositionProvider positionProvider) => throw new NotImplementedException();
}

public sealed class BehaviorList(IEnumerable<Behavior> behaviors) : ICopyable<BehaviorList>
{
    readonly List<Behavior> behaviors = [.. behaviors];

    public int Count => behaviors.Count;
    public bool IsEmpty => behaviors.Count == 0;
    public bool DestroyBehaviorFinished => true;
    public Behavior this[int index] => behaviors[index];
    public void AddBehaviors(BehaviorList other) => throw new NotImplementedException();
    public void RemoveBehavior(Behavior behavior) => throw new NotImplementedException();
    public void SetEntityData(EntityData? entityData) => throw new NotImplementedException();
    public void UpdateUnitEntityData(UnitEntityData unitEntityData) => throw new NotImplementedException();
    public void InitDestroyBehaviors() => throw new NotImplementedException();
    public BehaviorList Copy() => throw new NotImplementedException();
}

public sealed class BehaviorTickData(SimulationFrame frame)
{
    public IBattleSimulationDataProvider BattleDataProvider => throw new NotImplementedException();
    public IBalancingDataProvider BalancingDataProvider => throw new NotImplementedException();
    public IPositionProvider PositionProvider => throw new NotImplementedException();
    public SimulationState State => frame.State;
    public uint Tick => frame.Tick;
}
