using System.Numerics;
using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>Range checks. Positions exactly at the edge are in range.</summary>
public static class PositionUtils
{
    /// <summary>
    /// Rounds a position relative to the centre of its board to thousandths, the precision in which boards are designed. This removes
    /// rounding errors of the layout, which must not decide whether something is in range.
    /// </summary>
    public static Vector3 ToBoardPlace(Vector3 fromMiddleOfBoard)
    {
        const float Steps = 1000;
        return new(MathF.Round(fromMiddleOfBoard.X * Steps) / Steps, MathF.Round(fromMiddleOfBoard.Y * Steps) / Steps, 0);
    }

    public static bool IsInRadius(Fix64Vector2 worldPosition1, Fix64Vector2 worldPosition2, Fix64 range) =>
        (worldPosition1 - worldPosition2).SqrMagnitude <= range * range;

    /// <summary>Between a slot and a point on a path of the same owner.</summary>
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
