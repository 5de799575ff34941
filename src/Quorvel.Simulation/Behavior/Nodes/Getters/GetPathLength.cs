using Quorvel.Core;

namespace Quorvel.Simulation;

public sealed class GetPathLengthDefinition : Definition
{
    internal override Node CreateNode() => new GetPathLengthNode();
}

sealed class GetPathLengthNode() : ValueNode<Fix64>(PortId.Value)
{
    readonly Input<byte> pathId = new(PortId.PathId);

    public override Input[] Inputs => [pathId];

    public override Fix64 GetValue(BehaviorTickData context)
    {
        var id = pathId.Read(context);
        if (!context.PositionProvider.TryGetOwnPathLength(id, out var length))
        {
            CoreLogger.Error(
                LoggerSimulation.Simulation_Behavior, $"GetPathLengthNode tried to get path length for a non-existent path id {id}");
        }

        return length;
    }
}
