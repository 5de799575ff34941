using System.Numerics;
using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Simulation;

namespace Quorvel.Tests.Battle;

public sealed class BoardTests : IDisposable
{
    readonly GameFiles files = new();

    public void Dispose() => files.Dispose();

    BoardPositions Load(string board)
    {
        var handle = AssetSystem.Load<SceneObject>(board);
        files.Game.RunUntil(() => handle.IsDone, 5);
        var positions = handle.Result!.Clone().Get<BoardPositions>()!;
        positions.Transform.LocalPosition = Vector3.Zero;
        positions.Initialize();
        return positions;
    }

    [Theory]
    [InlineData("board_duel", 15, 16f)]
    [InlineData("board_yard", 15, 16f)]
    [InlineData("board_yardBuffed", 15, 16f)]
    [InlineData("board_cellar", 10, 27.6f)]
    [InlineData("board_garden", 15, 12.4f, 12.4f)]
    [InlineData("board_lair", 12, 26.8f, 12.8f)]
    public void Boards_have_the_expected_slots_and_paths_and_these_do_not_overlap(string name, int slots, params float[] lengths)
    {
        const float HalfOfSlotAndPath = 0.5f + 0.45f;
        var board = Load(name);
        Assert.Equal(slots, board.UnitPositions.Count);
        Assert.Equal(slots, board.UnitPositions.Select(BoardPositions.GetTutorialKey).Distinct().Count());
        Assert.Equal(lengths.Length, board.Paths.Count);
        for (var path = 0; path < lengths.Length; path++)
        {
            Assert.True(board.TryGetPathLength(path, out var length));
            Assert.Equal(lengths[path], length, 0.01f);
            Assert.Equal(board.Paths[path][^1].Position, board.RelativeToWorldPosition(Fix64.One, path));
            for (var share = 0f; share <= 1; share += 0.01f)
            {
                var monster = board.RelativeToWorldPosition((Fix64)share, path);
                Assert.All(board.UnitPositions, slot =>
                {
                    var distance = Vector3.Abs(board.GetUnitWorldPosition(slot) - monster);
                    Assert.True(MathF.Max(distance.X, distance.Y) >= HalfOfSlotAndPath, $"{slot} is on path {path}.");
                });
            }
        }

        Assert.False(board.TryGetPathLength(lengths.Length, out _));
    }

    [Fact]
    public void Slots_are_numbered_from_the_lower_left_and_found_by_position()
    {
        var board = Load("board_yardBuffed");
        var corner = board.UnitPositions[0];
        Assert.Equal(new IntVector2(0, 0), corner.GridPosition);
        Assert.Equal(new Vector3(-2.2f, -1.1f, 0), board.GetUnitWorldPosition(corner), (a, b) => Vector3.Distance(a, b) < 0.001f);
        Assert.Equal(
            [new(1, 0), new(0, 1), new(1, 1)],
            board.GetNeighbors(corner, NeighborDirections.All).Select(slot => slot.GridPosition).Order(Comparer<IntVector2>.Create((a, b) => (a.Y, a.X).CompareTo((b.Y, b.X)))));

        // The border belongs to the slot. The gap between two slots belongs to neither.
        Assert.True(board.GetUnitBoardPosition(new(-1.7f, -1.1f, 5), out var touched));
        Assert.Same(corner, touched);
        Assert.False(board.GetUnitBoardPosition(new(-1.65f, -1.1f, 0), out _));

        var buffed = board.UnitPositions.Where(slot => board.GetUnitPositionModifier(slot) is not null).ToList();
        Assert.Equal(3, buffed.Count);
        Assert.Equal(40, board.GetUnitPositionModifier(buffed[0])!.ManaCost);
    }

    [Fact]
    public void A_slot_locked_by_a_tutorial_is_still_found_by_the_boards_own_key()
    {
        var board = Load("board_yard");
        var slot = board.UnitPositions[7];
        var view = board.FindSlots()[7];
        board.SetUnitSlotLockedByTutorial(view, locked: true);
        Assert.True(slot.LockedByTutorial);
        board.GetUnitWorldPosition(slot);
        board.SetUnitSlotLockedByTutorial(view, locked: false);
        Assert.False(slot.LockedByTutorial);
    }
}

static class BoardExtensions
{
    public static List<UnitPositionSlot> FindSlots(this BoardPositions board)
    {
        var slots = new List<UnitPositionSlot>();
        board.FindAll(slots, inactive: true);
        return slots;
    }
}
