using Quorvel.Simulation;

namespace Quorvel.Content;

/// <summary>The boards: where units stand and pests walk.</summary>
sealed class BoardsFile
{
    public const string File = "boards.yaml";

    public required float Spacing { get; init; }
    public required Dictionary<string, Board> Boards { get; init; }

    public void Check(ContentPack pack)
    {
        foreach (var (id, board) in new Described<Board>(pack.Faults, File, pack.Ids.Boards, Boards).Entries)
        {
            var place = pack.At(File, id);
            place.Expect(board.Grids.Count > 0 && board.Paths.Count > 0, "needs slots and a path.");
            place.Expect(board.Paths.TrueForAll(path => path.Distinct().Count() > 1), "a path needs a length.");
            foreach (var buff in board.Buffs)
            {
                place.Expect(
                    buff.Tag is ModifierTag.AttackSpeed or ModifierTag.AttackDamageRelative or ModifierTag.CriticalHitChance && buff.Value > 0,
                    $"a slot cannot buff {buff.Tag}.");
                place.Expect(
                    board.Grids.ElementAtOrDefault(buff.Grid) is { } grid && buff.Cell[0] < grid.Columns && buff.Cell[1] < grid.Rows,
                    $"there is no slot {string.Join(", ", buff.Cell)} to buff.");
            }
        }
    }
}

sealed class Board
{
    public required List<BoardGrid> Grids { get; init; }

    /// <summary>The corners of each path.</summary>
    public required List<float[][]> Paths { get; init; }

    public List<SlotBuff> Buffs { get; init; } = [];
}

sealed class BoardGrid
{
    public required int Columns { get; init; }
    public required int Rows { get; init; }
    public float[] Middle { get; init; } = [0, 0];
}

sealed class SlotBuff
{
    public int Grid { get; init; }
    public required int[] Cell { get; init; }
    public required ModifierTag Tag { get; init; }
    public required float Value { get; init; }
    public required int Mana { get; init; }
}
