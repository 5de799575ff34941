using System.Globalization;
using Quorvel.Bench;

// Prints every figure as "name: value". A word on the command line picks the groups that begin with it.
CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
if (args.Length > 0 && EngineFigures.TryAnswer(args[0])) return;
(string Name, Action Measure)[] groups =
[
    ("animation", AnimationFigures.Measure),
    ("battle", BattleFigures.Measure),
    ("castle", CastleFigures.Measure),
    ("engine", EngineFigures.Measure),
    ("heroes", HeroFigures.Measure),
    ("ladder", LadderFigures.Measure),
    ("list", ListFigures.Measure),
    ("memory", MemoryFigures.Measure),
    ("scene", SceneFigures.Measure),
    ("screens", ScreenFigures.Measure),
];
foreach (var (name, measure) in groups)
{
    if (args.Length == 0 || name.StartsWith(args[0], StringComparison.Ordinal))
        measure();
}
