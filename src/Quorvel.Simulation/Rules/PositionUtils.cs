using System.Numerics;
using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>Tells what is in reach. Something exactly at the edge is.</summary>
public static class PositionUtils
{
    /// <summary>
    /// A place as the battle measures it: from the middle of its board, whichever board that is, and in thousandths, in which boards are
    /// drawn. What else a layout's sums leave in it is noise, and noise must not decide who is hit.
    /// </summary>
    public static Vector3 ToBoardPlace(Vector3 fromMiddleOfBoard)
    {
        const float Steps = 1000;
        return new(MathF.Round(fromMiddleOfBoard.X * Steps) / Steps, MathF.Round(fromMiddleOfBoard.Y * Steps) / Steps, 0);
    }

    public static bool IsInRadius(Fix64Vector2 worldPosition1, Fix64Vector2 worldPosition2, Fix64 range) =>
        (worldPosition1 - worldPosition2).SqrMagnitude <= range * range;

    /// <summary>From a slot to a point of a path of the same owner.</summary>
    public static bool IsInRadius(
        IPositionProvider positionProvider,
        PlayerId ownerId,
        UnitPosition unitPosition,
        Fix64 pathPosition,
        int pathId,
        Fix64 range) => IsInRadius(
            positionProvider.GetUnitWorldPosition(unitPosition, ownerId),
            positionProvider.GetPathWorldPosition(pathPosition, ownerId, pathId),
            range);

    /// <summary>Between two points on the owner's paths.</summary>
    public static bool IsInRadius(
        IPositionProvider positionProvider,
        PlayerId ownerId,
        Fix64 pathPosition1,
        int pathId1,
        Fix64 pathPosition2,
        int pathId2,
        Fix64 range) => IsInRadius(
            positionProvider.GetPathWorldPosition(pathPosition1, ownerId, pathId1),
            positionProvider.GetPathWorldPosition(pathPosition2, ownerId, pathId2),
            range);
}
