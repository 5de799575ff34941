using System.Globalization;
using System.Xml.Linq;
using Quorvel.Core;
using Quorvel.Simulation;

namespace Quorvel.Content;

/// <summary>The slots of units and the paths of monsters on a board, read from its template.</summary>
sealed class Board
{
    const string NamePrefix = "board_";

    readonly List<(UnitPosition Position, float[] Place, UnitSlotBuff? Buff)> slots = [];

    Board(XElement template)
    {
        foreach (var grid in template.Descendants("GridGroup"))
            ReadGrid(grid, slots.Count == 0 ? 0 : slots[^1].Position.GridIndex + 1);
        Paths = [.. template.Descendants("Object")
            .Where(part => Text(part, "id").StartsWith("path", StringComparison.Ordinal))
            .Select(path => path.Elements("Object").Select(corner => Numbers(corner, "pos")).ToArray())];
    }

    public IReadOnlyList<(UnitPosition Position, float[] Place, UnitSlotBuff? Buff)> Slots => slots;

    /// <summary>The corners of each path.</summary>
    public IReadOnlyList<float[][]> Paths { get; }

    /// <param name="folder">The folder of the boards' templates.</param>
    public static Dictionary<string, Board> LoadAll(string folder) => Directory.GetFiles(folder, NamePrefix + "*.xml")
        .ToDictionary(path => Path.GetFileNameWithoutExtension(path), path => new Board(XDocument.Load(path).Root!));

    /// <summary>The cells fill their rectangle row by row from the lower left. Its position is that of its upper left corner.</summary>
    void ReadGrid(XElement layout, int gridIndex)
    {
        var grid = layout.Parent!;
        var (corner, size, cell, gap) =
            (Numbers(grid, "pos"), Numbers(grid, "size"), Numbers(layout, "cellSize"), Numbers(layout, "spacing"));
        var columns = (int)Numbers(layout, "constraintCount")[0];
        var cells = grid.Elements("Use").ToList();
        for (var i = 0; i < cells.Count; i++)
        {
            var (x, y) = (i % columns, i / columns);
            slots.Add((
                new UnitPosition(gridIndex, new IntVector2(x, y), false),
                [corner[0] + (cell[0] / 2) + (x * (cell[0] + gap[0])), corner[1] - size[1] + (cell[1] / 2) + (y * (cell[1] + gap[1]))],
                ReadBuff(cells[i])));
        }
    }

    static UnitSlotBuff? ReadBuff(XElement slot) => Text(slot, "buff") is { Length: > 0 } tag
        ? new UnitSlotBuff { ModifierTag = Enum.Parse<ModifierTag>(tag), Value = Numbers(slot, "value")[0], ManaCost = (int)Numbers(slot, "mana")[0] }
        : null;

    static string Text(XElement element, string attribute) => (string?)element.Attribute(attribute) ?? "";

    static float[] Numbers(XElement element, string attribute) =>
    [
        .. Text(element, attribute).Split(',', StringSplitOptions.RemoveEmptyEntries)
            .Select(number => float.Parse(number, CultureInfo.InvariantCulture)),
    ];
}
