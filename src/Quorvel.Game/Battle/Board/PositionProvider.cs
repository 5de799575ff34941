using System.Numerics;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>The geometry of both boards, for views.</summary>
public interface IVisualizationPositionProvider : IPositionProvider
{
    /// <summary>Places the boards in the scene. Must be called before any other member.</summary>
    void Initialize(BoardPositions own, BoardPositions other);

    bool GetUnitBoardPosition(Vector3 worldPosition, bool isOwnUnit, out UnitPosition? position);
    Vector3 GetUnitWorldPosition(UnitPosition position, bool isOwnUnit);

    /// <param name="position">Clamped to 0 (the first waypoint) to 1 (the last).</param>
    Vector3 GetPathPosition(Fix64 position, bool isOnOwnPath, int pathId);

    TargetItem? GetBossSpawnTargetItem(bool isOwnBoss);
    void SetUnitSlotLockedByTutorial(PlayerId playerId, UnitPositionSlot slot, bool locked);

    /// <summary>One for each place where monsters enter the player's own board.</summary>
    IReadOnlyList<SkipWarmupButtonPositionData> GetSkipWarmupButtonPositions();
}

/// <param name="PathIds">All paths that begin there.</param>
public readonly record struct SkipWarmupButtonPositionData(List<int> PathIds, Vector3 Position);

/// <summary>Holds both boards. Every player except the local one uses the other board.</summary>
public sealed class PositionProvider : Component, IVisualizationPositionProvider
{
    const int BossSpawnTargetGroup = 6001;

    /// <summary>Sideways offset of the other board, in world units, when there is no opponent. The simulation still queries its positions.</summary>
    const float OutOfSight = 30;

    [Authored] Transform positionsOwnParent = null!;
    [Authored] Transform positionsOtherParent = null!;
    [Inject] readonly IPlayerProvider playerProvider = null!;
    [Inject] readonly IMatchService matchService = null!;
    [Inject] readonly Container container = null!;

    BoardPositions boardPositionsOwn = null!;
    BoardPositions boardPositionsOther = null!;

    public void Initialize(BoardPositions own, BoardPositions other)
    {
        if (matchService.GetContext().IsPvEBattle)
            positionsOtherParent.Position = positionsOtherParent.Position with { X = OutOfSight };
        boardPositionsOwn = own;
        Place(own, positionsOwnParent);
        own.RegisterForTutorials(container);
        boardPositionsOther = other;
        Place(other, positionsOtherParent);
    }

    public BoardPositions GetBoardPositions(PlayerId playerId) => GetBoardPositions(IsOwn(playerId));
    public BoardPositions GetBoardPositions(bool isOwn) => isOwn ? boardPositionsOwn : boardPositionsOther;

    // ------------------------------------------------------------------ for the views

    public bool GetUnitBoardPosition(Vector3 worldPosition, bool isOwnUnit, out UnitPosition? position) =>
        GetBoardPositions(isOwnUnit).GetUnitBoardPosition(worldPosition, out position);

    public Vector3 GetUnitWorldPosition(UnitPosition position, bool isOwnUnit) => GetBoardPositions(isOwnUnit).GetUnitWorldPosition(position);

    public Vector3 GetPathPosition(Fix64 position, bool isOnOwnPath, int pathId) =>
        GetBoardPositions(isOnOwnPath).RelativeToWorldPosition(Fix64.Clamp(position, Fix64.Zero, Fix64.One), pathId);

    public TargetItem? GetBossSpawnTargetItem(bool isOwnBoss) => GetBoardPositions(isOwnBoss).BossSpawnTargetItem;

    public void SetUnitSlotLockedByTutorial(PlayerId playerId, UnitPositionSlot slot, bool locked) =>
        GetBoardPositions(playerId).SetUnitSlotLockedByTutorial(slot, locked);

    public IReadOnlyList<SkipWarmupButtonPositionData> GetSkipWarmupButtonPositions()
    {
        var positions = new List<SkipWarmupButtonPositionData>();
        var paths = boardPositionsOwn.Paths;
        for (var pathId = 0; pathId < paths.Count; pathId++)
        {
            if (pathId > 0 && paths[pathId].JoinWithPrevious)
                positions[^1].PathIds.Add(pathId);
            else
                positions.Add(new([pathId], GetPathPosition(Fix64.Zero, isOnOwnPath: true, pathId)));
        }

        return positions;
    }

    // ------------------------------------------------------------------ for the simulation

    public Fix64Vector2 GetUnitWorldPosition(UnitPosition unitPosition, PlayerId ownerId) =>
        GetBoardPositions(ownerId).GetUnitPlace(unitPosition);

    public Fix64Vector2 GetPathWorldPosition(Fix64 pathPosition, PlayerId ownerId, int pathId) =>
        GetBoardPositions(ownerId).GetPathPlace(Fix64.Clamp(pathPosition, Fix64.Zero, Fix64.One), pathId);

    public bool TryGetOwnPathLength(int pathId, out Fix64 length)
    {
        var exists = boardPositionsOwn.TryGetPathLength(pathId, out var worldLength);
        length = (Fix64)worldLength;
        return exists;
    }

    public IReadOnlyList<UnitPosition> GetUnitPositions(PlayerId playerId) => GetBoardPositions(playerId).UnitPositions;

    public IReadOnlyList<UnitPosition> GetNeighbors(PlayerId playerId, UnitPosition position, NeighborDirections directions) =>
        GetBoardPositions(playerId).GetNeighbors(position, directions);

    public UnitSlotBuff? GetUnitSlotModifier(UnitPosition unitPosition, PlayerId ownerId) =>
        GetBoardPositions(ownerId).GetUnitPositionModifier(unitPosition);

    public bool HasUnitSlotModifier(UnitPosition unitPosition, PlayerId ownerId) => GetUnitSlotModifier(unitPosition, ownerId) is not null;

    public void ShowUnitSlotHighlight(PlayerId playerId, UnitPosition unitPosition, bool show) =>
        GetBoardPositions(playerId).ShowUnitSlotViewHighlight(unitPosition, show);

    public int GetPathCount(PlayerId ownerId) => GetBoardPositions(ownerId).Paths.Count;

    bool IsOwn(PlayerId playerId) => playerId == playerProvider.GetOwnPlayerId();

    void Place(BoardPositions board, Transform parent)
    {
        board.Transform.SetParent(parent, keepWorldPlacement: false);
        board.Initialize();

        // Both boards may be instances of the same template.
        board.BossSpawnTargetItem?.TargetId = new(BossSpawnTargetGroup, board == boardPositionsOwn ? 0 : 1);
    }
}
