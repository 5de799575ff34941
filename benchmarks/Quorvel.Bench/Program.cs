using System.Globalization;
using Quorvel.Bench;

// Prints all figures as "name: value". An argument selects the groups whose names begin with it.
CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
if (args.Length > 0 && EngineFigures.TryAnswer(args[0])) return 0;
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
var chosen = groups.Where(group => args.Length == 0 || group.Name.StartsWith(args[0], StringComparison.Ordinal)).ToList();
if (chosen.Count == 0)
    Console.Error.WriteLine($"No group starts with '{args[0]}'. Choose from {string.Join(", ", groups.Select(group => group.Name))}.");
chosen.ForEach(group => group.Measure());
return chosen.Count > 0 ? 0 : 1;
