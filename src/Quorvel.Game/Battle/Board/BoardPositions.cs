using System.Numerics;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Simulation;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.Battle;

/// <summary>
/// One player's board: the slots for units, the monsters' paths, and the boss's entrance. It is measured once, so
/// it must not move after <see cref="Initialize"/>. Views ask for world positions; the simulation asks for board
/// positions, which are the same for both players and on every device.
/// </summary>
public sealed class BoardPositions : Component
{
    [Authored] List<PathPoints> paths = [];
    [Authored] TargetItem? bossSpawnTargetItem;

    readonly Dictionary<UnitPosition, UnitPositionSlot> unitPositions = [];
    readonly Dictionary<UnitPosition, UnitSlotBuff> unitSlotBuff = [];
    readonly List<UnitPosition> slots = [];
    readonly Dictionary<UnitPosition, Fix64Vector2> places = [];
    MeasuredPath[] measuredPaths = [];

    /// <summary>The keys of this board. Pass on these instances: a copy does not equal a slot that a tutorial has locked.</summary>
    public IReadOnlyList<UnitPosition> UnitPositions => slots;

    public IReadOnlyList<PathPoints> Paths => paths;
    public PathPoints Path => paths[0];
    public TargetItem? BossSpawnTargetItem => bossSpawnTargetItem;

    /// <summary>Measures the board at its current position.</summary>
    public void Initialize()
    {
        unitPositions.Clear();
        unitSlotBuff.Clear();
        slots.Clear();
        places.Clear();

        var grids = new List<UnitPositionGrid>();
        FindAll(grids, inactive: true);
        for (var gridIndex = 0; gridIndex < grids.Count; gridIndex++)
            AddSlots(grids[gridIndex], gridIndex);
        measuredPaths = [.. paths.Select(path => path.Measure(ToPlace))];
    }

    /// <summary>Only for the player's own board: the other board's slots would get the same keys.</summary>
    public void RegisterForTutorials(Container container)
    {
        foreach (var (position, slot) in unitPositions)
        {
            container.AddTo<TutorialSceneObject>(slot.Owner).Register(KeyOf("UnitSlot", position));
            if (slot.Find<DefaultButton>(inactive: true) is { } offer)
                container.AddTo<TutorialSceneObject>(offer.Owner).Register(KeyOf("SlotOffer", position));
        }
    }

    /// <summary>The key by which tutorials find a slot of the player's own board.</summary>
    public static string GetTutorialKey(UnitPosition slot) => KeyOf("UnitSlot", slot);

    /// <summary>UnitSlot2x1. Further grids of the board are numbered, as their slots have the same positions: UnitSlot1.2x0.</summary>
    static string KeyOf(string kind, UnitPosition slot) =>
        FormattableString.Invariant($"{kind}{(slot.GridIndex > 0 ? $"{slot.GridIndex}." : "")}{slot.GridPosition.X}x{slot.GridPosition.Y}");

    /// <exception cref="ArgumentException">The board has no such slot.</exception>
    public Vector3 GetUnitWorldPosition(UnitPosition position) =>
        unitPositions.TryGetValue(position, out var slot) ? slot.Transform.Position : throw NoSuchSlot(position);

    /// <inheritdoc cref="GetUnitWorldPosition"/>
    public Fix64Vector2 GetUnitPlace(UnitPosition position) => places.TryGetValue(position, out var place) ? place : throw NoSuchSlot(position);

    /// <param name="position">From 0, the first waypoint, to 1, the last.</param>
    public Vector3 RelativeToWorldPosition(Fix64 position, int pathId) =>
        Transform.TransformPoint(measuredPaths[pathId].GetPoint((float)position));

    /// <inheritdoc cref="RelativeToWorldPosition"/>
    public Fix64Vector2 GetPathPlace(Fix64 position, int pathId) => ToFix64(measuredPaths[pathId].GetPoint((float)position));

    public bool TryGetPathLength(int pathId, out float length)
    {
        var exists = pathId >= 0 && pathId < measuredPaths.Length;
        length = exists ? measuredPaths[pathId].Length : 0;
        return exists;
    }

    /// <summary>Finds the slot at a world position.</summary>
    public bool GetUnitBoardPosition(Vector3 worldPosition, out UnitPosition? position)
    {
        foreach (var slot in slots)
        {
            if (!unitPositions[slot].Contains(worldPosition))
                continue;

            position = slot;
            return true;
        }

        position = null;
        return false;
    }

    /// <summary>The neighbouring slots that exist, in the board's order.</summary>
    public List<UnitPosition> GetNeighbors(UnitPosition position, NeighborDirections directions) => directions.FindNeighbors(slots, position);

    public UnitSlotBuff? GetUnitPositionModifier(UnitPosition position) => unitSlotBuff.GetValueOrDefault(position);

    public void ShowUnitSlotViewHighlight(UnitPosition position, bool show)
    {
        if (unitPositions.TryGetValue(position, out var slot))
            slot.ToggleHighlight(show);
    }

    public void SetUnitSlotLockedByTutorial(UnitPositionSlot slotView, bool locked)
    {
        // Searches the list by view, as a locked key is not found by an unlocked copy.
        foreach (var slot in slots)
        {
            if (unitPositions[slot] == slotView)
                slot.SetLockedByTutorial(locked);
        }
    }

    void AddSlots(UnitPositionGrid grid, int gridIndex)
    {
        // The slots of a new instance all have the same position until the grid has laid them out.
        Layout.Rebuild(grid.Owner.Rect!);
        var columns = grid.GetSize().X;
        var children = grid.Transform;
        for (var i = 0; i < children.ChildCount; i++)
        {
            var slot = children.GetChild(i).Owner.Get<UnitPositionSlot>()!;
            var position = new UnitPosition(gridIndex, new IntVector2(i % columns, i / columns), lockedByTutorial: false);
            unitPositions.Add(position, slot);
            slots.Add(position);
            places.Add(position, ToFix64(ToPlace(slot.Transform)));
            if (slot.SlotBuff is { ModifierTag: not ModifierTag.None } buff)
                unitSlotBuff.Add(position, buff);
            slot.Init(position);
        }
    }

    Vector3 ToPlace(Transform thing) => PositionUtils.ToBoardPlace(Transform.InverseTransformPoint(thing.Position));

    // The simulation is two-dimensional.
    static Fix64Vector2 ToFix64(Vector3 place) => new(place.X, place.Y);

    static ArgumentException NoSuchSlot(UnitPosition position) => new($"Cannot find world-position for unit position {position}.");

    /// <summary>The waypoints of the monsters' path.</summary>
    public sealed class PathPoints
    {
        [Authored] List<Transform> path = [];

        /// <summary>Whether this path begins where the previous one does. One button then skips the warm-up of both.</summary>
        [Authored] public bool JoinWithPrevious { get; private set; }

        public int Count => path.Count;
        public Transform this[int index] => path[index];

        internal MeasuredPath Measure(Func<Transform, Vector3> toPlace) => new([.. path.Select(toPlace)]);
    }
}
